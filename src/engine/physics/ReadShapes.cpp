/*
 * Turns the settings of the simple colliders and the character controller into rounded boxes in
 * world space. Sizes take the absolute world scale, so mirrored objects keep positive sizes. No
 * mesh is set, which makes Shape use the box formulas.
 */
#include <algorithm>
#include <cmath>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Shape.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

Vector3 ScaleOf(const Transform& transform) {
    const Vector3 scale = transform.WorldScale();
    return {std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)};
}

// A sphere is a capsule without a height.
Shape ReadCapsule(const Transform& transform, Vector3 center, float radius, float height) {
    const Vector3 scale = ScaleOf(transform);
    const float scaled = std::abs(radius) * std::max({scale.x, scale.y, scale.z});
    // Height includes both round ends, so the radius comes off each half: height 2 and radius 0.5
    // leave 0.5. If x is scaled by 3, the radius grows to 1.5, 1 - 1.5 is cut to 0 and a ball
    // remains.
    const float straight = std::max(height * scale.y / 2 - scaled, 0.0f);
    // Axes keep their default, so a capsule stays upright even when its object is tilted.
    return {{.Center = transform.ToWorld(center), .Half = {0, straight, 0}, .Radius = scaled}, nullptr};
}

}  // namespace

Shape BoxCollider::ReadShape() const {
    const Quaternion rotation = GetTransform().Rotation();
    const Vector3 scale = ScaleOf(GetTransform());
    const Vector3 half{std::abs(Size.x) * scale.x / 2, std::abs(Size.y) * scale.y / 2, std::abs(Size.z) * scale.z / 2};
    return {{.Center = GetTransform().ToWorld(Center), .Axes = AxesOf(rotation), .Half = half}, nullptr};
}

Shape SphereCollider::ReadShape() const { return ReadCapsule(GetTransform(), Center, Radius, 0); }
Shape CapsuleCollider::ReadShape() const { return ReadCapsule(GetTransform(), Center, Radius, Height); }
Shape CharacterController::ReadShape() const { return ReadCapsule(GetTransform(), Center, Radius, Height); }

}  // namespace Ashvane::Engine
