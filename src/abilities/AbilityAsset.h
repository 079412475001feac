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

// One ability as it is authored. Derived kinds say what it does.
class AbilityAsset : public Engine::Asset {
public:
    int ID = 0;  // above 0; also that of its row
    Ashvane::DamageTag DamageTag{};
    std::vector<VariableDefine> Variables;
    bool TriggerComboKill = false;  // authored for skills: kills by its hits count for the slow motion

    // Out of its kind's pool. It does nothing before it is acquired.
    IAbilityBehaviour& CreateBehaviour(AbilityDirector& director, const AbilityDescriptor& descriptor,
                                       IDamageMaker* damageMaker) const;

    // A list in its file, by its path, that has to hold something, or it never does anything. Mostly there is none.
    virtual std::string FindEmptyList() const { return {}; }

protected:
    virtual AbilityBehaviour& TakeBehaviour() const = 0;  // from the pool of its kind
};

}  // namespace Ashvane
