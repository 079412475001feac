#pragma once

#include "abilities/IAbilityBehaviour.h"

namespace Ashvane {

// An authored effect that lasts as long as its ability is held. Passivities have no state, because all running
// abilities of an asset share them: state belongs into a `PassivityEffect`. Like actions, a new kind is one source in
// this folder.
class AbilityPassivity {
public:
    virtual ~AbilityPassivity() = default;

    // The effect ends with the ability: see `PassivityEffect`.
    virtual void Enable(IAbilityBehaviour& behaviour) const = 0;
};

}  // namespace Ashvane
