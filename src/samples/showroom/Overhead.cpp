/*
 * Projects the followed point into the viewport and moves the rectangle there, in `OnLate`.
 */
#include "samples/showroom/Overhead.h"

#include "engine/scene/Transform.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

using namespace Engine;

void Overhead::OnLate() {
    const Vector3 seen = Eye->WorldToViewport(Over->Position() + Offset);
    const Vector2 size = CanvasSize();
    // The viewport's middle is 0.5, the canvas's is 0: seen.x = 0.75 on a width of 1920 gives 480.
    GetTransform().SetLocalPosition({(seen.x - 0.5f) * size.x, (seen.y - 0.5f) * size.y, 0});
}

}  // namespace Ashvane
