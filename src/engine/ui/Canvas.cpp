#include "engine/ui/Canvas.h"

#include "engine/scene/LiveList.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane::Engine {

Vector2 Canvas::Size() const { return CanvasSize(); }

void Canvas::OnEnable() { LiveList<Canvas>::Enter(*this); }
void Canvas::OnDisable() { LiveList<Canvas>::Leave(*this); }

}  // namespace Ashvane::Engine
