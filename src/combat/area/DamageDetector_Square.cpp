#include "combat/area/DescribeDamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A rectangle that turns with the caster.
class DamageDetector_Square : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, relative to the caster: x to the right, y forwards
    Float2Curve Size;            // x: width, y: length in the caster's direction

    CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float t, float rangeScale) const override {
        return CheckBoxUtility::Square{Center(caster, PositionOffset.Evaluate(t)), Yaw(caster),
                                       Size.Evaluate(t) * rangeScale};
    }
};

DESCRIBE(DamageDetector_Square, (DamageDetector), PositionOffset, Size);

CONTENT_KIND(DamageDetector, DamageDetector_Square);

}  // namespace Ashvane
