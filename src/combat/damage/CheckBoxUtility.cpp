#include "combat/damage/CheckBoxUtility.h"

#include <cmath>

namespace Ashvane {

using Engine::Vector2;

namespace {

Vector2 Direction(float heading) {
    const float a = heading * Engine::DegreesToRadians;
    return {std::sin(a), std::cos(a)};
}

float SquaredDistance(Vector2 a, Vector2 b) { return Dot(a - b, a - b); }

float Turn(float degrees) {  // into the range [0, 360)
    const float rest = std::fmod(degrees, 360.0f);
    return rest < 0 ? rest + 360 : rest;
}

// The angle of a sector, in degrees. Equal headings, and headings a full turn apart, mean the whole ring; the tolerance
// is for rounding errors.
float Sweep(const CheckBoxUtility::Sector& sector) {
    const float sweep = Turn(sector.maxAxiesAngele - sector.minAxiesAngle);
    return sweep < 1e-3f ? 360 : sweep;
}

struct Touches {
    const CheckBoxUtility::Circle& Body;

    bool operator()(const CheckBoxUtility::Circle& shape) const {
        return CheckBoxUtility::CheckCircleAndCircle(shape, Body);
    }
    bool operator()(const CheckBoxUtility::Square& shape) const {
        return CheckBoxUtility::CheckSquareAndCircle(shape, Body);
    }
    bool operator()(const CheckBoxUtility::Sector& shape) const {
        return CheckBoxUtility::CheckSectorAndCircle(shape, Body);
    }
};

}  // namespace

bool CheckBoxUtility::Check(const Shape& shape, const Circle& circle) { return std::visit(Touches{circle}, shape); }

bool CheckBoxUtility::CheckCircleAndCircle(const Circle& circle1, const Circle& circle2) {
    const float reach = circle1.Radius + circle2.Radius;
    return SquaredDistance(circle1.Position, circle2.Position) < reach * reach;
}

bool CheckBoxUtility::CheckSquareAndCircle(const Square& square, const Circle& circle) {
    const Vector2 along = Direction(square.Roation), across = {along.y, -along.x};
    const Vector2 offset = circle.Position - square.Position, half = square.Scale * 0.5f;
    const float beyondLength = std::abs(Dot(offset, along)) - half.y;
    const float beyondWidth = std::abs(Dot(offset, across)) - half.x;
    if (beyondLength < 0 && beyondWidth < circle.Radius) return true;
    if (beyondWidth < 0 && beyondLength < circle.Radius) return true;
    // At a corner, its distance to the circle's centre decides.
    return beyondLength * beyondLength + beyondWidth * beyondWidth < circle.Radius * circle.Radius;
}

bool CheckBoxUtility::CheckSectorAndCircle(const Sector& sector, const Circle& circle2) {
    const Vector2 offset = circle2.Position - sector.Position;
    const float radius = circle2.Radius, distance = Length(offset);
    if (distance > sector.MaxDistance + radius || distance + radius < sector.MinDistance) return false;
    for (const float heading : {sector.minAxiesAngle, sector.maxAxiesAngele}) {  // corners on the inner radius
        if (SquaredDistance(offset, Direction(heading) * sector.MinDistance) <= radius * radius) return true;
    }
    // Widens the sector by the angle that the circle covers, as seen from the sector's centre.
    const float heading = std::atan2(offset.x, offset.y) * Engine::RadiansToDegrees;
    const float half = std::atan2(radius, distance) * Engine::RadiansToDegrees;
    return Turn(heading + half - sector.minAxiesAngle) <= Sweep(sector) + 2 * half;
}

}  // namespace Ashvane
