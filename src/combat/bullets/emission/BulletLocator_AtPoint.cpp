#include "combat/bullets/emission/BulletLocator.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Starts at a point near the emission.
class BulletLocator_AtPoint : public BulletLocator {
public:
    Engine::Vector3 Offset;    // relative to the place and direction of the emission
    float RandomRotation = 0;  // largest random turn to each side, in degrees

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3& position,
                Engine::Quaternion& rotation) const override {
        position += rotation * Offset;
        if (RandomRotation <= 0) return;
        rotation = rotation * Engine::AngleAxis(Engine::Random::Float(-RandomRotation, RandomRotation), {0, 1, 0});
    }
};

DESCRIBE(BulletLocator_AtPoint, (), Offset, RandomRotation);

CONTENT_KIND(BulletLocator, BulletLocator_AtPoint);

}  // namespace Ashvane
