#include "combat/area/DescribeDamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A disc on the ground.
class DamageDetector_Circle : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, as the caster sees it: to the right, ahead
    FloatCurve Radius;

    CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float t, float rangeScale) const override {
        return CheckBoxUtility::Circle{Center(caster, PositionOffset.Evaluate(t)), Radius.Evaluate(t) * rangeScale};
    }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::DamageDetector_Circle, (Ashvane::DamageDetector), PositionOffset, Radius);

namespace Ashvane {

CONTENT_KIND(DamageDetector, DamageDetector_Circle);

}  // namespace Ashvane
