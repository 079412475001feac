#include <algorithm>

#include "combat/area/DescribeDamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A part of a ring that sweeps on from the angle at which its curve starts.
class DamageDetector_Sector : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, as the caster sees it: to the right, ahead
    FloatCurve AngleRange;       // degrees from where the caster faces
    FloatCurve MinDistance, MaxDistance;

    CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float t, float rangeScale) const override {
        const auto [from, to] = std::minmax({AngleRange.Start, AngleRange.Evaluate(t)});
        const float yaw = Yaw(caster);
        return CheckBoxUtility::Sector{Center(caster, PositionOffset.Evaluate(t)), yaw + from, yaw + to,
                                       MinDistance.Evaluate(t) * rangeScale, MaxDistance.Evaluate(t) * rangeScale};
    }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::DamageDetector_Sector, (Ashvane::DamageDetector), PositionOffset, AngleRange, MinDistance,
         MaxDistance);

namespace Ashvane {

CONTENT_KIND(DamageDetector, DamageDetector_Sector);

}  // namespace Ashvane
