#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

class DrawList;

// A band behind a moving object that narrows and fades.
class Trail : public Component {
public:
    float Width = 0.1f, Life = 0.3f;  // world units, seconds
    Color Tint;

    void Clear();  // call after teleporting the object, so that no band connects both places

    void Advance(float seconds);
    void Fill(DrawList& paint, Vector3 camera) const;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Point {
        Vector3 Position;
        float Age;
    };
    std::vector<Point> m_Points;  // oldest first
};

}  // namespace Ashvane::Engine
