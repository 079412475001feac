#pragma once

#include <string>
#include <vector>

#include "abilities/AbilityDescriptor.h"
#include "abilities/Fwd.h"
#include "combat/Fwd.h"
#include "combat/damage/DamageEnumerations.h"
#include "engine/assets/Asset.h"
#include "variables/VariableDefine.h"

namespace Ashvane {

// The authored side of one ability. Derived classes say what the ability does.
class AbilityAsset : public Engine::Asset {
public:
    int ID = 0;  // above 0; the ability's row in the tables has the same id
    Ashvane::DamageTag DamageTag{};
    std::vector<VariableDefine> Variables;
    bool TriggerComboKill = false;  // authored for skills only: kills by the skill's hits count for the slow motion

    // Takes a running ability out of the pool of its kind. It does nothing before it is acquired.
    IAbilityBehaviour& CreateBehaviour(AbilityDirector& director, const AbilityDescriptor& descriptor,
                                       IDamageMaker* damageMaker) const;

    // The path of an empty list in the asset's file without whose entries the ability never does anything. An empty
    // text when there is no such list.
    virtual std::string FindEmptyList() const { return {}; }

protected:
    virtual AbilityBehaviour& TakeBehaviour() const = 0;  // from the pool of its kind
};

}  // namespace Ashvane
