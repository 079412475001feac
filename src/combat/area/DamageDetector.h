#pragma once

#include "combat/area/DamageDetectorPreviewer.h"
#include "combat/damage/CheckBoxUtility.h"
#include "core/helpers/FloatCurve.h"
#include "engine/assets/AssetAddress.h"
#include "engine/scene/Fwd.h"
#include "variables/Variable.h"

namespace Ashvane {

// An authored area hit: a shape on the ground that hangs on its caster for a while and hurts who is inside, or comes.
class DamageDetector {
public:
    virtual ~DamageDetector() = default;

    float Duration = 0;         // seconds; a negative one never ends by itself
    Engine::AssetAddress VFX;   // shown with it
    Engine::Vector3 VFXOffset;  // from the caster, in the world's axes
    bool IsVFXFollow = false;   // the effect moves with the caster ...
    float VFXFollowTime = 0;    // ... for so many seconds; not above 0: always
    bool IsVFXEndWithMe = false;
    Variable Damage = 1, DamagePower = 1;  // multiplied
    Variable DamageRangeScale = 1;         // of every size, but not of offsets

    // Curves run over the normalized time.
    virtual bool Detect(const Engine::Transform& caster, float normalizedTime, float rangeScale,
                        const CheckBoxUtility::Circle& taker) const = 0;
    virtual DamageDetectorPreviewer::Agent Preview(const Engine::Transform& caster, float normalizedTime,
                                                   float rangeScale) const = 0;
};

class DamageDetector_Circle : public DamageDetector {
public:
    Float2Curve PositionOffset;  // of the centre, as the caster sees it: to the right, ahead
    FloatCurve Radius;

    CheckBoxUtility::Circle GetChecker(const Engine::Transform& caster, float normalizedTime, float rangeScale) const;
    bool Detect(const Engine::Transform&, float, float, const CheckBoxUtility::Circle&) const override;
    DamageDetectorPreviewer::Agent Preview(const Engine::Transform&, float, float) const override;
};

// Sweeps from the angle at which its curve starts.
class DamageDetector_Sector : public DamageDetector {
public:
    Float2Curve PositionOffset;
    FloatCurve AngleRange;  // degrees from where the caster faces
    FloatCurve MinDistance, MaxDistance;

    CheckBoxUtility::Sector GetChecker(const Engine::Transform& caster, float normalizedTime, float rangeScale) const;
    bool Detect(const Engine::Transform&, float, float, const CheckBoxUtility::Circle&) const override;
    DamageDetectorPreviewer::Agent Preview(const Engine::Transform&, float, float) const override;
};

class DamageDetector_SectorFixAngle : public DamageDetector {
public:
    Float2Curve PositionOffset;
    float Angle = 0;  // degrees, half of them to either side
    FloatCurve MinDistance, MaxDistance;

    CheckBoxUtility::Sector GetChecker(const Engine::Transform& caster, float normalizedTime, float rangeScale) const;
    bool Detect(const Engine::Transform&, float, float, const CheckBoxUtility::Circle&) const override;
    DamageDetectorPreviewer::Agent Preview(const Engine::Transform&, float, float) const override;
};

class DamageDetector_Square : public DamageDetector {
public:
    Float2Curve PositionOffset;
    Float2Curve Size;  // across and along the way that the caster faces

    CheckBoxUtility::Square GetChecker(const Engine::Transform& caster, float normalizedTime, float rangeScale) const;
    bool Detect(const Engine::Transform&, float, float, const CheckBoxUtility::Circle&) const override;
    DamageDetectorPreviewer::Agent Preview(const Engine::Transform&, float, float) const override;
};

}  // namespace Ashvane
