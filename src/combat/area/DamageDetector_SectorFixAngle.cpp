#include <cmath>

#include "combat/area/DescribeDamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A sector of a ring in front of the caster.
class DamageDetector_SectorFixAngle : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, relative to the caster: x to the right, y forwards
    float Angle = 0;             // degrees; half of them to each side
    FloatCurve MinDistance, MaxDistance;

    CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float t, float rangeScale) const override {
        const float yaw = Yaw(caster), half = std::abs(Angle) / 2;
        return CheckBoxUtility::Sector{Center(caster, PositionOffset.Evaluate(t)), yaw - half, yaw + half,
                                       MinDistance.Evaluate(t) * rangeScale, MaxDistance.Evaluate(t) * rangeScale};
    }
};

DESCRIBE(DamageDetector_SectorFixAngle, (DamageDetector), PositionOffset, Angle, MinDistance, MaxDistance);

CONTENT_KIND(DamageDetector, DamageDetector_SectorFixAngle);

}  // namespace Ashvane
