#pragma once

#include <variant>

#include "engine/base/Maths.h"

namespace Ashvane {

// Tests whether a shape on the ground touches a circle, which stands for an actor. Points are (x, z) in the world.
// Headings are in degrees: heading a faces (sin a, cos a), so 0 is +z.
class CheckBoxUtility {
public:
    struct Circle {
        Engine::Vector2 Position;
        float Radius = 0;
    };
    struct Square {
        Engine::Vector2 Position;  // of the centre
        float Roation = 0;
        Engine::Vector2 Scale;  // x: width, y: length along the heading
    };
    struct Sector {  // a sector of a ring, clockwise from the first to the second heading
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
