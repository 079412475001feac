#pragma once

#include "combat/damage/CheckBoxUtility.h"
#include "effects/Fwd.h"
#include "engine/assets/AssetAddress.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"
#include "variables/Variable.h"

namespace Ashvane {

// An authored area hit: a shape on the ground that moves with its caster for a while, and hits everyone inside once.
class DamageDetector : public Engine::Tracked {
public:
    float Duration = 0;                  // seconds; with a negative value it doesn't end by itself
    Engine::AddressOf<VFXInstance> VFX;  // effect that appears with the area hit
    Engine::Vector3 VFXOffset;           // offset from the caster in world axes
    bool IsVFXFollow = false;            // the effect moves with the caster ...
    float VFXFollowTime = 0;             // ... for this many seconds; with 0 or less always
    bool IsVFXEndWithMe = false;
    Variable Damage = 1, DamagePower = 1;  // the two are multiplied
    Variable DamageRangeScale = 1;         // factor on all sizes, but not on offsets

    // The shape at a normalized time of the area hit (0 to 1).
    virtual CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float normalizedTime,
                                              float rangeScale) const = 0;
    bool Detect(const Engine::Transform& caster, float normalizedTime, float rangeScale,
                const CheckBoxUtility::Circle& taker) const {
        return CheckBoxUtility::Check(GetChecker(caster, normalizedTime, rangeScale), taker);
    }

protected:
    static float Yaw(const Engine::Transform& caster);  // degrees
    // The shape's centre. `offset` is relative to the caster: x to the right, y forwards.
    static Engine::Vector2 Center(const Engine::Transform& caster, Engine::Vector2 offset);
};

}  // namespace Ashvane
