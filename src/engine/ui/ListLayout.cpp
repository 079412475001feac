#include "engine/ui/ListLayout.h"

#include <algorithm>

#include "engine/scene/LiveList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane::Engine {

void ListLayout::OnEnable() { LiveList<ListLayout>::Enter(*this); }
void ListLayout::OnDisable() { LiveList<ListLayout>::Leave(*this); }

template <class F> void ListLayout::ForEachShown(F&& visit) const {
    for (int i = 0; i < GetTransform().ChildCount(); i++) {
        RectTransform* const child = RectTransform::Of(&GetTransform().ChildAt(i));
        if (child != nullptr && child->Object().Active() && !child->Object().Doomed()) visit(*child);
    }
}

float ListLayout::Height() const {
    int count = 0;
    ForEachShown([&](RectTransform&) { count++; });
    const int columns = std::max(Columns, 1), rows = (count + columns - 1) / columns;
    return float(rows) * Cell.y;
}

void ListLayout::Arrange() {
    const RectTransform* const transform = RectTransform::Of(&GetTransform());
    if (transform == nullptr) return;
    const Rect area = transform->Area();
    const int columns = std::max(Columns, 1);
    int index = 0;
    ForEachShown([&](RectTransform& child) {
        const Rect own = child.Area();
        const int column = index % columns, row = index / columns;
        const float x = area.X + (float(column) + 0.5f) * Cell.x - (own.X + own.Width / 2);
        const float y = area.Y + area.Height - (float(row) + 0.5f) * Cell.y - (own.Y + own.Height / 2);
        child.SetLocalPosition({x, y, child.LocalPosition().z});
        index++;
    });
}

}  // namespace Ashvane::Engine
