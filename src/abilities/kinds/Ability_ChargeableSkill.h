#pragma once

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityEnumerations.h"

namespace Ashvane {

// A skill that is charged and then released. The player's controller runs it, so the ability itself does nothing.
class Ability_ChargeableSkill : public AbilityAsset {
public:
    SkillEndBy EndBy = SkillEndBy::Auto;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

}  // namespace Ashvane
