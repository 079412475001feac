#include "combat/bullets/emission/BulletLocator.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Starts at a point near the emission, in any direction of space.
class BulletLocator_AtPointButRandomRotation : public BulletLocator {
public:
    Engine::Vector3 Offset;  // relative to the place and direction of the emission

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3& position,
                Engine::Quaternion& rotation) const override {
        position += rotation * Offset;
        rotation = Engine::Random::Rotation();
    }
};

DESCRIBE(BulletLocator_AtPointButRandomRotation, (), Offset);

CONTENT_KIND(BulletLocator, BulletLocator_AtPointButRandomRotation);

}  // namespace Ashvane
