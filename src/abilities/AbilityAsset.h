#pragma once

#include "engine/assets/Asset.h"

namespace Ashvane {

// One ability as it is authored. Derived kinds say what it does.
class AbilityAsset : public Engine::Asset {
public:
    virtual bool TriggerComboKill() const { return false; }  // kills by its hits count for the slow motion
};

}  // namespace Ashvane
