#include <algorithm>

#include "combat/area/DescribeDamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A sector of a ring that grows from the first angle of its curve.
class DamageDetector_Sector : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, relative to the caster: x to the right, y forwards
    FloatCurve AngleRange;       // degrees relative to the caster's heading
    FloatCurve MinDistance, MaxDistance;

    CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float t, float rangeScale) const override {
        const auto [from, to] = std::minmax({AngleRange.Start, AngleRange.Evaluate(t)});
        const float yaw = Yaw(caster);
        return CheckBoxUtility::Sector{Center(caster, PositionOffset.Evaluate(t)), yaw + from, yaw + to,
                                       MinDistance.Evaluate(t) * rangeScale, MaxDistance.Evaluate(t) * rangeScale};
    }
};

DESCRIBE(DamageDetector_Sector, (DamageDetector), PositionOffset, AngleRange, MinDistance, MaxDistance);

CONTENT_KIND(DamageDetector, DamageDetector_Sector);

}  // namespace Ashvane
