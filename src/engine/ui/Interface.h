#pragma once

#include <optional>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Fwd.h"
#include "engine/ui/Fwd.h"

namespace Ashvane::Engine {

// All canvases of the world, and the pictures that stand in its rooms.
class Interface {
public:
    void Arrange();  // lists and scrolled contents: the frame's layout step
    void Draw();     // into the renderer's overlay, backdrops and room

    void Cover(Rect pixels) { m_Covered.push_back(pixels); }  // nothing there is touched in the next frame

    // The topmost object that takes touches at this pixel; nullptr when there is none.
    SceneObject* Hit(Vector2 pixel) const;
    static Vector2 PointOn(const Transform& transform,
                           Vector2 pixel);  // a point on the screen, in the axes of something on a canvas

private:
    using Clip = std::optional<Rect>;  // pixels

    void Draw(SceneObject& object, const Matrix4& toPixels, Clip clip, DrawList& into);
    void DrawInRoom(DrawList& into) const;
    static SceneObject* Hit(SceneObject& object, const Matrix4& toPixels, Vector2 pixel);

    std::vector<Rect> m_Covered;
    unsigned m_Picture = 0;  // counts them
};

}  // namespace Ashvane::Engine
