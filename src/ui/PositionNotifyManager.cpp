#include "ui/PositionNotifyManager.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <utility>

#include "cameras/CameraSystem.h"
#include "core/helpers/PositionConvertUtility.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Objects.h"
#include "engine/scene/References.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"

DESCRIBE(Ashvane::PositionNotifyManager::IconDictionary, (), MonsterIcon, FlagstoneIcon, DoorIcon, ValidDoorIcon,
         NpcIcon);
DESCRIBE(Ashvane::PositionNotifyManager, (), NotifyIconTemplate, PoolSize, ScreenRect, Icons, KeepClear);

namespace Ashvane {

CONTENT_KIND(Engine::Component, PositionNotifyManager);

struct CurrentPositionNotifyManager {
    Engine::Ref<PositionNotifyManager> Manager;
};

namespace {

bool Cover(const Engine::Rect& one, const Engine::Rect& other) {
    return one.X < other.X + other.Width && other.X < one.X + one.Width && one.Y < other.Y + other.Height &&
           other.Y < one.Y + one.Height;
}

// The four nearest places where a sign doesn't cover the taken area.
std::array<Engine::Vector2, 4> PlacesBeside(const Engine::Rect& taken, const Engine::Rect& sign) {
    constexpr float Gap = 4;
    return {{{taken.X - sign.Width - Gap, sign.Y},
             {taken.X + taken.Width + Gap, sign.Y},
             {sign.X, taken.Y - sign.Height - Gap},
             {sign.X, taken.Y + taken.Height + Gap}}};
}

}  // namespace

PositionNotifyManager* PositionNotifyManager::Instance() {
    return Engine::PerWorld<CurrentPositionNotifyManager>().Manager.Get();
}

void PositionNotifyManager::OnWake() { Engine::PerWorld<CurrentPositionNotifyManager>().Manager = this; }

PositionNotifyIcon* PositionNotifyManager::RegisterObject(NotifyObjectType objectType) {
    Engine::Sprite* const sprite = IconOf(objectType);
    if (m_NotifyIconPool.empty()) {
        if (!NotifyIconTemplate) return nullptr;
        Engine::SceneObject& made = Engine::Clone(NotifyIconTemplate->Original(), ScreenRect.Get());
        made.SetActive(false);
        m_NotifyIconPool.emplace_back(made.Get<PositionNotifyIcon>());
    }
    PositionNotifyIcon& icon = *m_NotifyIconPool.back();
    m_NotifyIconPool.pop_back();
    icon.SetIcon(sprite);
    return &icon;
}

void PositionNotifyManager::UnRegisterObject(PositionNotifyIcon& icon) {
    icon.Object().SetActive(false);
    if (int(m_NotifyIconPool.size()) < PoolSize) return m_NotifyIconPool.push_back(&icon);
    Engine::Destroy(icon.Object());
}

Engine::Sprite* PositionNotifyManager::IconOf(NotifyObjectType objectType) const {
    switch (objectType) {
        case NotifyObjectType::Monster:
            return Icons.MonsterIcon.Get();
        case NotifyObjectType::Flagstone:
            return Icons.FlagstoneIcon.Get();
        case NotifyObjectType::Door:
            return Icons.DoorIcon.Get();
        case NotifyObjectType::Npc:
            return Icons.NpcIcon.Get();
    }
    throw std::out_of_range("objectType");
}

Engine::Vector2 PositionNotifyManager::ScreenSize() const {
    const Engine::Rect area = ScreenRect->Area();
    return {area.Width, area.Height};
}

Engine::Vector2 PositionNotifyManager::WorldToScreenPoint(Engine::Vector3 position) const {
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    if (camera == nullptr) return {};
    const Engine::Vector2 pixel = PositionConvertUtility::WorldToScreenPointProjected(*camera, position);
    const Engine::Vector2 size = ScreenSize();
    return {pixel.x / float(Engine::Screen::Width()) * size.x, pixel.y / float(Engine::Screen::Height()) * size.y};
}

// Tries the places nearest to the wanted one first. When a place is taken, the four places beside the obstacle are
// tried, too.
Engine::Vector2 PositionNotifyManager::FreePlace(const PositionNotifyIcon& icon, Engine::Vector2 wanted) const {
    constexpr int MostTries = 50;
    const std::vector<Engine::Rect> taken = TakenPlaces(icon);
    Engine::Rect sign = icon.Rect->Area();
    const Engine::Vector2 least{EdgeMargin, EdgeMargin},
        most = ScreenSize() - least - Engine::Vector2{sign.Width, sign.Height};
    wanted = {Engine::Clamp(wanted.x, least.x, most.x), Engine::Clamp(wanted.y, least.y, most.y)};
    std::vector<Engine::Vector2> places{wanted}, tried;
    for (int i = 0; i < MostTries && !places.empty(); i++) {
        const auto nearest =
            std::ranges::min_element(places, {}, [wanted](Engine::Vector2 place) { return Distance(place, wanted); });
        sign.X = nearest->x, sign.Y = nearest->y;
        tried.push_back(*nearest);
        places.erase(nearest);
        const auto inTheWay =
            std::ranges::find_if(taken, [&sign](const Engine::Rect& other) { return Cover(sign, other); });
        if (inTheWay == taken.end()) return {sign.X, sign.Y};
        for (const Engine::Vector2 place : PlacesBeside(*inTheWay, sign)) {
            const bool isOnScreen = place.x >= least.x && place.x <= most.x && place.y >= least.y && place.y <= most.y;
            if (isOnScreen && std::ranges::count(tried, place) == 0) places.push_back(place);
        }
    }
    return wanted;
}

// Of two signs at the edge, the one that is later among the children gives way.
std::vector<Engine::Rect> PositionNotifyManager::TakenPlaces(const PositionNotifyIcon& icon) const {
    std::vector<Engine::Rect> taken = WidgetPlaces();
    const int order = icon.GetTransform().SiblingIndex();
    for (int i = 0; i < ScreenRect->ChildCount(); i++) {
        const Engine::SceneObject& object = ScreenRect->ChildAt(i).Object();
        const auto* const other = object.Get<PositionNotifyIcon>();
        if (other == nullptr || other == &icon || !object.Active()) continue;
        if (other->IsOnItsThing || i < order) taken.push_back(other->Place);
    }
    return taken;
}

const std::vector<Engine::Rect>& PositionNotifyManager::WidgetPlaces() const {
    const int frame = Engine::Time::FrameCount();
    if (std::exchange(m_MeasuredIn, frame) == frame) return m_WidgetPlaces;
    m_WidgetPlaces.clear();
    const Engine::Rect screen = ScreenRect->Area();
    for (const Engine::Ref<Engine::RectTransform>& widget : KeepClear) {
        if (!widget || !widget->Object().ActiveInHierarchy()) continue;
        const Engine::Vector3 way = widget->Position() - ScreenRect->Position();
        const Engine::Rect area = widget->Area();
        m_WidgetPlaces.push_back({way.x + area.X - screen.X - EdgeMargin, way.y + area.Y - screen.Y - EdgeMargin,
                                  area.Width + 2 * EdgeMargin, area.Height + 2 * EdgeMargin});
    }
    return m_WidgetPlaces;
}

bool PositionNotifyManager::IsWhole(const Engine::Rect& sign) const {
    const Engine::Vector2 most = ScreenSize() - Engine::Vector2{sign.Width + EdgeMargin, sign.Height + EdgeMargin};
    return sign.X >= EdgeMargin && sign.Y >= EdgeMargin && sign.X <= most.x && sign.Y <= most.y &&
           std::ranges::none_of(WidgetPlaces(), [&sign](const Engine::Rect& widget) { return Cover(sign, widget); });
}

bool PositionNotifyManager::IsInScreenRect(Engine::Vector2 pixel) const {
    if (!ScreenRect) return false;
    const Engine::Vector2 point = Engine::Interface::PointOn(*ScreenRect, pixel);
    const Engine::Rect area = ScreenRect->Area();
    return point.x >= area.X && point.x < area.X + area.Width && point.y >= area.Y && point.y < area.Y + area.Height;
}

}  // namespace Ashvane
