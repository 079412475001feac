/*
 * Adjusts the pose at which a bullet starts. Each Locate receives a base position and rotation and
 * edits both in place; offsets are turned by the incoming rotation, so they follow the direction
 * of the emission.
 */
#include "combat/bullets/emission/BulletLocator.h"

#include <array>

#include "combat/damage/TargetDetect.h"
#include "core/helpers/EngineExtension.h"
#include "core/helpers/LayerDefine.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace Ashvane {

using Engine::Quaternion;
using Engine::Vector2;
using Engine::Vector3;

void BulletLocator_AtPoint::Locate(const IDamageMaker&, TargetFilter, Vector3& position, Quaternion& rotation) const {
    // Applied before the random turn, which therefore changes the direction but not the place.
    position += rotation * Offset;
    if (RandomRotation <= 0) return;
    // A RandomRotation of 30 turns by -30 to 30 around the bullet's own y axis.
    rotation = rotation * Engine::AngleAxis(Engine::Random::Float(-RandomRotation, RandomRotation), {0, 1, 0});
}

void BulletLocator_AtPointButRandomRotation::Locate(const IDamageMaker&, TargetFilter, Vector3& position,
                                                    Quaternion& rotation) const {
    position += rotation * Offset;
    rotation = Engine::Random::Rotation();
}

void BulletLocator_RandomInCircle::Locate(const IDamageMaker&, TargetFilter, Vector3& position,
                                          Quaternion& rotation) const {
    const Vector2 offset = CenterOffset + Engine::Random::InDisc() * Radius;
    // Only the yaw counts, so the circle stays level even if the emission is tilted. A
    // CenterOffset of (0, 5) with Radius 3 gives points 2 to 8 away from the start.
    const Vector2 turned = EngineExtension::Rotation(offset, Engine::ToEuler(rotation).y);
    position += {turned.x, 0, turned.y};
}

void BulletLocator_RandomInCircleTargetFirst::Locate(const IDamageMaker& maker, TargetFilter targetFilter,
                                                     Vector3& position, Quaternion& rotation) const {
    const int creatures = LayerDefine::Player().Mask | LayerDefine::Monster().Mask;
    // The filter may allow other layers too, but only the player and monsters should attract the
    // bullet.
    const int mask = TargetDetect::GetTargetLayer(maker, targetFilter) & creatures;
    // Room for one result: any creature in range will do, not necessarily the nearest.
    std::array<Engine::Ref<Engine::Collider>, 1> first;
    if (Engine::Physics::OverlapSphere(position, Radius, mask, first) > 0) {
        position = first[0]->GetTransform().Position();
    } else {
        const Vector2 offset = Engine::Random::InDisc() * Radius;
        position += {offset.x, 0, offset.y};
    }
    // Added in both cases, to the creature's position or to the random point.
    position += rotation * Offset;
}

}  // namespace Ashvane
