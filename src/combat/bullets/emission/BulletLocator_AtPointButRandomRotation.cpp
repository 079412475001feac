#include "combat/bullets/emission/BulletLocator.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// At a point beside the emission, with any rotation in space.
class BulletLocator_AtPointButRandomRotation : public BulletLocator {
public:
    Engine::Vector3 Offset;  // as seen from the emission

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3& position,
                Engine::Quaternion& rotation) const override {
        position += rotation * Offset;
        rotation = Engine::Random::Rotation();
    }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::BulletLocator_AtPointButRandomRotation, (), Offset);

namespace Ashvane {

CONTENT_KIND(BulletLocator, BulletLocator_AtPointButRandomRotation);

}  // namespace Ashvane
