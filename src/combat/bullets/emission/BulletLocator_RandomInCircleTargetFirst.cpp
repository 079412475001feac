#include "combat/bullets/emission/BulletLocator.h"
#include "combat/damage/TargetDetect.h"
#include "core/helpers/LayerDefine.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Starts at a target within the radius, or at a random point if there is no target.
class BulletLocator_RandomInCircleTargetFirst : public BulletLocator {
public:
    Engine::Vector3 Offset;  // from that place, relative to the direction of the emission
    float Radius = 0;

    void Locate(const IDamageMaker& maker, TargetFilter targetFilter, Engine::Vector3& position,
                Engine::Quaternion& rotation) const override {
        const int creatures = LayerDefine::Player().Mask | LayerDefine::Monster().Mask;
        const int mask = TargetDetect::GetTargetLayer(maker, targetFilter) & creatures;
        std::array<Engine::Ref<Engine::Collider>, 1> first;
        if (Engine::Physics::OverlapSphere(position, Radius, mask, first) > 0) {
            position = first[0]->GetTransform().Position();
        } else {
            const Engine::Vector2 offset = Engine::Random::InDisc() * Radius;
            position += {offset.x, 0, offset.y};
        }
        position += rotation * Offset;
    }
};

DESCRIBE(BulletLocator_RandomInCircleTargetFirst, (), Offset, Radius);

CONTENT_KIND(BulletLocator, BulletLocator_RandomInCircleTargetFirst);

}  // namespace Ashvane
