#include "combat/area/DescribeDamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A circle.
class DamageDetector_Circle : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, relative to the caster: x to the right, y forwards
    FloatCurve Radius;

    CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float t, float rangeScale) const override {
        return CheckBoxUtility::Circle{Center(caster, PositionOffset.Evaluate(t)), Radius.Evaluate(t) * rangeScale};
    }
};

DESCRIBE(DamageDetector_Circle, (DamageDetector), PositionOffset, Radius);

CONTENT_KIND(DamageDetector, DamageDetector_Circle);

}  // namespace Ashvane
