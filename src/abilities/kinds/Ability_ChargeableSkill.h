#pragma once

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityEnumerations.h"

namespace Ashvane {

// A skill that its owner charges and lets go: the player's control leads it.
class Ability_ChargeableSkill : public AbilityAsset {
public:
    SkillEndBy EndBy = SkillEndBy::Auto;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

}  // namespace Ashvane
