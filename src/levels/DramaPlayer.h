#pragma once

#include "data/rows/Enumerations.h"

namespace Ashvane {

// Begins what somebody has to say on an occasion.
class DramaPlayer {
public:
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, int roleId = -1) { return false; }
};

}  // namespace Ashvane
