#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/render/DrawList.h"

namespace Ashvane::Engine {

// What a graphic draws itself with. It speaks of its own rectangle; the brush knows where that lies.
class Brush {
public:
    // On the screen: the matrix leads to pixels, `unit` of them are a canvas unit where nothing is scaled.
    Brush(DrawList& paint, const Matrix4& matrix, float unit, std::optional<Rect> clip)
        : m_Paint(paint), m_ToWorld(matrix), m_Clip(clip), m_Unit(unit), m_OnScreen(true) {}
    // In the room.
    Brush(DrawList& paint, const Matrix4& matrix) : m_Paint(paint), m_ToWorld(matrix) {}

    Vector3 At(float x, float y) const { return TransformPoint(m_ToWorld, {x, y, 0}); }
    float Unit() const { return m_Unit; }  // pixels that letters need for each unit of their size
    float Scale() const;                   // the same, as it is scaled here; 0 when it is turned or stands in the room

    void Use(const Pixels* picture) { m_Paint.Use(picture, m_Clip); }
    DrawList& Into() { return m_Paint; }

private:
    DrawList& m_Paint;
    Matrix4 m_ToWorld;
    std::optional<Rect> m_Clip;  // pixels
    float m_Unit = 100;          // signs in the room are some metres away
    bool m_OnScreen = false;
};

}  // namespace Ashvane::Engine
