#pragma once

#include "combat/damage/CheckBoxUtility.h"
#include "engine/assets/AssetAddress.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"
#include "variables/Variable.h"

namespace Ashvane {

// An authored area hit: a shape on the ground that hangs on its caster for a while and hurts who is inside, or comes.
class DamageDetector : public Engine::Tracked {
public:
    float Duration = 0;         // seconds; a negative one never ends by itself
    Engine::AssetAddress VFX;   // shown with it
    Engine::Vector3 VFXOffset;  // from the caster, in the world's axes
    bool IsVFXFollow = false;   // the effect moves with the caster ...
    float VFXFollowTime = 0;    // ... for so many seconds; not above 0: always
    bool IsVFXEndWithMe = false;
    Variable Damage = 1, DamagePower = 1;  // multiplied
    Variable DamageRangeScale = 1;         // of every size, but not of offsets

    // The shape at a time of its life, 0 to 1.
    virtual CheckBoxUtility::Shape GetChecker(const Engine::Transform& caster, float normalizedTime,
                                              float rangeScale) const = 0;
    bool Detect(const Engine::Transform& caster, float normalizedTime, float rangeScale,
                const CheckBoxUtility::Circle& taker) const {
        return CheckBoxUtility::Check(GetChecker(caster, normalizedTime, rangeScale), taker);
    }

protected:
    static float Yaw(const Engine::Transform& caster);  // degrees
    // Where a shape stands whose offset is as the caster sees it: to the right, ahead.
    static Engine::Vector2 Center(const Engine::Transform& caster, Engine::Vector2 offset);
};

}  // namespace Ashvane
