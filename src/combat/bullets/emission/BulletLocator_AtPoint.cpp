#include "combat/bullets/emission/BulletLocator.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// At a point beside the emission.
class BulletLocator_AtPoint : public BulletLocator {
public:
    Engine::Vector3 Offset;    // as seen from the emission
    float RandomRotation = 0;  // degrees to either side at most, about the bullet's own up

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3& position,
                Engine::Quaternion& rotation) const override {
        position += rotation * Offset;
        if (RandomRotation <= 0) return;
        rotation = rotation * Engine::AngleAxis(Engine::Random::Float(-RandomRotation, RandomRotation), {0, 1, 0});
    }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::BulletLocator_AtPoint, (), Offset, RandomRotation);

namespace Ashvane {

CONTENT_KIND(BulletLocator, BulletLocator_AtPoint);

}  // namespace Ashvane
