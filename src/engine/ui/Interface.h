#pragma once

#include <optional>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Fwd.h"
#include "engine/ui/Fwd.h"

namespace Ashvane::Engine {

// Lays out, draws and hit-tests all canvases, and draws the graphics that stand in rooms.
class Interface {
public:
    void Arrange();  // the frame's layout step: buttons, lists and scroll views
    void Draw();     // draws into the renderer's overlay, backdrops and room

    // Blocks touches of the UI in this area until the next layout step.
    void Cover(Rect pixels) { m_Covered.push_back(pixels); }

    // The topmost object that takes touches at this pixel; nullptr when there is none.
    SceneObject* Hit(Vector2 pixel) const;
    // Converts a pixel to local coordinates of an object on a canvas.
    static Vector2 PointOn(const Transform& transform, Vector2 pixel);

private:
    using Clip = std::optional<Rect>;  // pixels

    void Draw(SceneObject& object, const Matrix4& toPixels, Clip clip, DrawList& into);
    void DrawInRoom(DrawList& into) const;
    static SceneObject* Hit(SceneObject& object, const Matrix4& toPixels, Vector2 pixel);

    std::vector<Rect> m_Covered;
    unsigned m_Picture = 0;  // number of the current picture
};

}  // namespace Ashvane::Engine
