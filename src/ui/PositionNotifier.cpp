#include "ui/PositionNotifier.h"

#include <algorithm>
#include <cmath>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "engine/loop/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

namespace {

using Engine::Vector2;

bool IsBetween(float value, float end) { return value > 0 && value < end; }

// The point where the line from the screen's middle to a point outside crosses the edge.
Vector2 EdgeTowards(Vector2 point, Vector2 screen) {
    const Vector2 middle = screen / 2, way = point - middle;
    return middle + way * std::min(middle.x / std::abs(way.x), middle.y / std::abs(way.y));
}

// The lower end of a sign on one axis of the screen. If the marked object is outside on this axis, the sign lies inside
// the edge, otherwise it is centred on the edge's point.
float LowerEnd(float point, float edge, float screen, float sign, float picture) {
    constexpr float Margin = PositionNotifyManager::EdgeMargin;
    if (IsBetween(point, screen)) return edge - picture / 2;
    return edge > screen / 2 ? edge - sign - Margin : edge + Margin;
}

}  // namespace

void PositionNotifier::SetData(NotifyObjectType objectType, Engine::Transform& checkingObj) {
    m_CheckingObject = &checkingObj;
    m_IsAlwaysShow = objectType == NotifyObjectType::Door;
    m_Manager = PositionNotifyManager::Instance();
    if (m_Manager) m_NotifyIcon = m_Manager->RegisterObject(objectType);
    if (!m_NotifyIcon) return;
    const Vector2 screen = m_Manager->ScreenSize(), point = m_Manager->WorldToScreenPoint(checkingObj.Position());
    // The sign starts on the screen's edge and moves to its place.
    PlaceOn({Engine::Clamp(point.x, 0.0f, screen.x), Engine::Clamp(point.y, 0.0f, screen.y)});
}

Engine::Rect PositionNotifier::PlaceAround(Vector2 point) const {
    const Engine::Rect picture = m_NotifyIcon->ImageIcon->Area();
    return {point.x - picture.Width / 2, point.y - picture.Height / 2, picture.Width, picture.Height};
}

void PositionNotifier::PlaceOn(Vector2 point) {
    m_NotifyIcon->Place = PlaceAround(point);
    m_NotifyIcon->Rect->AnchoredPosition = {m_NotifyIcon->Place.X, m_NotifyIcon->Place.Y};
    m_NotifyIcon->IsOnItsThing = true;
}

void PositionNotifier::MoveTowards(Vector2 point, Vector2 edge, Vector2 screen) {
    constexpr float Approach = 0.1f;  // part of the remaining way in a thirtieth of a second
    const Engine::Rect sign = m_NotifyIcon->Rect->Area(), picture = m_NotifyIcon->ImageIcon->Area();
    const Vector2 wanted{LowerEnd(point.x, edge.x, screen.x, sign.Width, picture.Width),
                         LowerEnd(point.y, edge.y, screen.y, sign.Height, picture.Height)};
    const Vector2 target = m_Manager->FreePlace(*m_NotifyIcon, wanted);
    m_NotifyIcon->Place = {target.x, target.y, sign.Width, sign.Height};
    m_NotifyIcon->IsOnItsThing = false;
    Vector2& place = m_NotifyIcon->Rect->AnchoredPosition;
    place = Lerp(place, target, 1 - std::pow(1 - Approach, Engine::Time::Delta() * 30));
}

void PositionNotifier::OnFrame() {
    if (!m_NotifyIcon || !m_CheckingObject) return;
    const Vector2 screen = m_Manager->ScreenSize();
    const Vector2 point = m_Manager->WorldToScreenPoint(m_CheckingObject->Position());
    const bool isInView = IsBetween(point.x, screen.x) && IsBetween(point.y, screen.y);
    const Vector2 target = isInView ? point : EdgeTowards(point, screen);
    isInView && m_Manager->IsWhole(PlaceAround(point)) ? PlaceOn(point) : MoveTowards(point, target, screen);
    const bool isShown = m_IsAlwaysShow || !isInView;
    if (m_NotifyIcon->Object().Active() != isShown) m_NotifyIcon->Object().SetActive(isShown);
    if (isShown) PointFromHero(target);
}

void PositionNotifier::PointFromHero(Vector2 target) {
    const PlayerActor* const hero = Hero();
    if (hero == nullptr) return;
    const Vector2 way = Normalize(target - m_Manager->WorldToScreenPoint(hero->Position()));
    const bool isThere = way.x == 0 && way.y == 0;
    m_NotifyIcon->SetAngle(isThere ? 0 : std::atan2(way.x, -way.y) * Engine::RadiansToDegrees);
}

void PositionNotifier::OnDisable() {
    if (m_NotifyIcon) m_NotifyIcon->Object().SetActive(false);
}

void PositionNotifier::OnDestroy() {
    if (m_Manager && m_NotifyIcon) m_Manager->UnRegisterObject(*m_NotifyIcon);
}

}  // namespace Ashvane
