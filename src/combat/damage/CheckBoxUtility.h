#pragma once

#include <variant>

#include "engine/base/Maths.h"

namespace Ashvane {

// Does a shape on the ground touch somebody, who is a circle there? Points are (x, z) of the world; headings are
// degrees: 0 faces +z, a faces (sin a, cos a).
class CheckBoxUtility {
public:
    struct Circle {
        Engine::Vector2 Position;
        float Radius = 0;
    };
    struct Square {
        Engine::Vector2 Position;  // of its centre
        float Roation = 0;
        Engine::Vector2 Scale;  // x: across the heading, y: along it
    };
    struct Sector {  // of a ring, from the first heading on to the second, clockwise
        Engine::Vector2 Position;
        float minAxiesAngle = 0, maxAxiesAngele = 0;
        float MinDistance = 0, MaxDistance = 0;
    };

    using Shape = std::variant<Circle, Square, Sector>;

    static bool Check(const Shape& shape, const Circle& circle);
    static bool CheckCircleAndCircle(const Circle& circle1, const Circle& circle2);
    static bool CheckSquareAndCircle(const Square& square, const Circle& circle);
    static bool CheckSectorAndCircle(const Sector& sector, const Circle& circle2);
};

}  // namespace Ashvane
