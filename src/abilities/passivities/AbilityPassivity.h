#pragma once

#include "abilities/IAbilityBehaviour.h"

namespace Ashvane {

// An authored effect that lasts as long as its ability is held. All running abilities of an asset share it: what one
// use of it needs to remember lives with that use. Like actions, a new kind is one source in this folder.
class AbilityPassivity {
public:
    virtual ~AbilityPassivity() = default;

    virtual void Enable(IAbilityBehaviour& behaviour) const = 0;  // it ends with the ability: see `PassivityEffect`
};

}  // namespace Ashvane
