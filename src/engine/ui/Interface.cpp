#include "engine/ui/Interface.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/base/PerWorld.h"
#include "engine/input/Input.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GlyphAtlas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ListLayout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace Ashvane::Engine {

namespace {

float CanvasUnit() { return float(Screen::Height()) / CanvasSize().y; }

// The object's components without its transform, which is always the first.
std::span<const std::unique_ptr<Component>> Abilities(const SceneObject& object) {
    return std::span(object.Components()).subspan(1);
}

// Converts world coordinates to pixels. The canvas's position becomes the middle of the screen.
Matrix4 ToPixels(const Canvas& canvas) {
    const float unit = CanvasUnit();
    const Vector3 middle{float(Screen::Width()) / 2, float(Screen::Height()) / 2, 0};
    return FromPose(middle, {}, {unit, unit, unit}) * Inverse(canvas.GetTransform().WorldMatrix());
}

const Canvas* CanvasAbove(const Transform* transform) {
    for (; transform != nullptr; transform = transform->Parent()) {
        if (const Canvas* const canvas = transform->Object().Get<Canvas>()) return canvas;
    }
    return nullptr;
}

// The bounding rectangle in pixels.
Rect Covered(const Rect& area, const Matrix4& toPixels) {
    Vector2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
    for (const Vector2 corner : {Vector2{0, 0}, Vector2{1, 0}, Vector2{0, 1}, Vector2{1, 1}}) {
        const Vector3 pixel =
            TransformPoint(toPixels, {area.X + area.Width * corner.x, area.Y + area.Height * corner.y, 0});
        low = {std::min(low.x, pixel.x), std::min(low.y, pixel.y)};
        high = {std::max(high.x, pixel.x), std::max(high.y, pixel.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect Common(const Rect& a, const Rect& b) {
    const float left = std::max(a.X, b.X), bottom = std::max(a.Y, b.Y);
    const float right = std::min(a.X + a.Width, b.X + b.Width), top = std::min(a.Y + a.Height, b.Y + b.Height);
    return {left, bottom, std::max(right - left, 0.0f), std::max(top - bottom, 0.0f)};
}

// The local point that is shown at a pixel. None for objects with scale 0 or seen edge-on.
std::optional<Vector2> PointAt(Vector2 pixel, const Matrix4& toPixels) {
    const Vector3 origin = TransformPoint(toPixels, {});
    const Vector3 right = TransformVector(toPixels, {1, 0, 0}), up = TransformVector(toPixels, {0, 1, 0});
    const Vector2 to = pixel - Vector2{origin.x, origin.y};
    const float turn = right.x * up.y - right.y * up.x;
    if (turn == 0) return {};
    return Vector2{(to.x * up.y - to.y * up.x) / turn, (right.x * to.y - right.y * to.x) / turn};
}

bool Holds(const Rect& area, std::optional<Vector2> point) {
    return point && point->x >= area.X && point->x < area.X + area.Width && point->y >= area.Y &&
           point->y < area.Y + area.Height;
}

}  // namespace

void Interface::Arrange() {
    m_Covered.clear();
    for (Button* button : LiveList<Button>::All()) button->ShowState();
    for (ListLayout* list : LiveList<ListLayout>::All()) list->Arrange();
    for (ScrollView* view : LiveList<ScrollView>::All()) view->Arrange();
}

void Interface::Draw() {
    RenderWorld& renderer = PerWorld<RenderWorld>();
    PerWorld<GlyphAtlas>().BeginPicture();
    m_Picture++;
    for (Canvas* canvas : LiveList<Canvas>::All()) {
        if (CanvasAbove(canvas->GetTransform().Parent()) != nullptr) continue;
        DrawList& into = canvas->Behind ? renderer.Backdrop(*canvas->Behind) : renderer.Overlay();
        Draw(canvas->Object(), ToPixels(*canvas), {}, into);
    }
    DrawInRoom(renderer.Room());
}

void Interface::Draw(SceneObject& object, const Matrix4& toPixels, Clip clip, DrawList& into) {
    if (!object.ActiveInHierarchy()) return;
    for (const auto& component : Abilities(object)) {
        if (!component->ActiveAndEnabled()) continue;
        if (auto* const graphic = dynamic_cast<Graphic*>(component.get())) {
            graphic->m_OnCanvas = m_Picture;
            Brush brush(into, toPixels * object.GetTransform().WorldMatrix(), CanvasUnit(), clip);
            graphic->Draw(brush);
        } else if (const auto* const view = dynamic_cast<ScrollView*>(component.get())) {
            const Rect covered = Covered(view->Area(), toPixels * object.GetTransform().WorldMatrix());
            clip = clip ? Common(*clip, covered) : covered;
        }
    }
    for (int i = 0; i < object.GetTransform().ChildCount(); i++)
        Draw(object.GetTransform().ChildAt(i).Object(), toPixels, clip, into);
}

void Interface::DrawInRoom(DrawList& into) const {
    for (Graphic* graphic : LiveList<Graphic>::All()) {
        if (graphic->m_OnCanvas == m_Picture || CanvasAbove(&graphic->GetTransform()) != nullptr) continue;
        Brush brush(into, graphic->GetTransform().WorldMatrix());
        graphic->Draw(brush);
    }
}

SceneObject* Interface::Hit(Vector2 pixel) const {
    if (std::ranges::any_of(m_Covered, [&](const Rect& covered) { return Holds(covered, pixel); })) return nullptr;
    const std::vector<Canvas*>& canvases = LiveList<Canvas>::All();
    for (std::size_t i = canvases.size(); i-- > 0;) {
        const Canvas& canvas = *canvases[i];
        if (canvas.Behind || CanvasAbove(canvas.GetTransform().Parent()) != nullptr) continue;
        if (SceneObject* const hit = Hit(canvas.Object(), ToPixels(canvas), pixel)) return hit;
    }
    return nullptr;
}

// Searches in reverse drawing order.
SceneObject* Interface::Hit(SceneObject& object, const Matrix4& toPixels, Vector2 pixel) {
    if (!object.ActiveInHierarchy()) return nullptr;
    const auto holds = [&](const Rect& area) {
        return Holds(area, PointAt(pixel, toPixels * object.GetTransform().WorldMatrix()));
    };
    bool taken = false, clipped = false;
    for (const auto& component : Abilities(object)) {
        if (!component->ActiveAndEnabled()) continue;
        if (const auto* const graphic = dynamic_cast<Graphic*>(component.get())) {
            taken = taken || (graphic->TakesHits && holds(graphic->Area()));
        } else if (const auto* const view = dynamic_cast<ScrollView*>(component.get())) {
            taken = holds(view->Area());  // a list can be dragged at the gaps between its entries too
            clipped = !taken;
        }
    }
    for (int i = object.GetTransform().ChildCount(); !clipped && i-- > 0;) {
        if (SceneObject* const hit = Hit(object.GetTransform().ChildAt(i).Object(), toPixels, pixel)) return hit;
    }
    return taken ? &object : nullptr;
}

Vector2 Interface::PointOn(const Transform& transform, Vector2 pixel) {
    const Canvas* const canvas = CanvasAbove(&transform);
    if (canvas == nullptr) return {};
    return PointAt(pixel, ToPixels(*canvas) * transform.WorldMatrix()).value_or(Vector2{});
}

}  // namespace Ashvane::Engine
