#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/render/DrawList.h"

namespace Ashvane::Engine {

// Draws a graphic. Graphics use coordinates of their own rectangle, which the brush converts.
class Brush {
public:
    // For graphics on a canvas. The matrix converts to pixels; `unit` is the size of a canvas unit in pixels, without
    // scaling.
    Brush(DrawList& paint, const Matrix4& matrix, float unit, std::optional<Rect> clip)
        : m_Paint(paint), m_ToWorld(matrix), m_Clip(clip), m_Unit(unit), m_OnScreen(true) {}
    // For graphics that stand in the room.
    Brush(DrawList& paint, const Matrix4& matrix) : m_Paint(paint), m_ToWorld(matrix) {}

    Vector3 At(float x, float y) const { return TransformPoint(m_ToWorld, {x, y, 0}); }
    float Unit() const { return m_Unit; }  // pixels for each unit of a text's size
    float Scale() const;  // the same including the scale; 0 for graphics that are rotated or in the room

    void Use(const Pixels* picture) { m_Paint.Use(picture, m_Clip); }
    DrawList& Into() { return m_Paint; }

private:
    DrawList& m_Paint;
    Matrix4 m_ToWorld;
    std::optional<Rect> m_Clip;  // pixels
    float m_Unit = 100;          // resolution of texts in the room, which are seen from some metres away
    bool m_OnScreen = false;
};

}  // namespace Ashvane::Engine
