#include "combat/bullets/emission/BulletLocator.h"
#include "core/helpers/EngineExtension.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Starts at a random point of a circle on the ground.
class BulletLocator_RandomInCircle : public BulletLocator {
public:
    Engine::Vector2 CenterOffset;  // relative to the emission: x to the right, y forwards
    float Radius = 0;

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3& position,
                Engine::Quaternion& rotation) const override {
        const Engine::Vector2 offset = CenterOffset + Engine::Random::InDisc() * Radius;
        const Engine::Vector2 turned = EngineExtension::Rotation(offset, Engine::ToEuler(rotation).y);
        position += {turned.x, 0, turned.y};
    }
};

DESCRIBE(BulletLocator_RandomInCircle, (), CenterOffset, Radius);

CONTENT_KIND(BulletLocator, BulletLocator_RandomInCircle);

}  // namespace Ashvane
