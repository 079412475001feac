#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// Begins what somebody has to say on an occasion.
class DramaPlayer {
public:
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, int roleId = -1) { return false; }
    // The callback comes when everything is said: at once when there is nothing to say.
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, const Engine::Listener<>& callback, int subjectId,
                                int flagstoneId, bool isNeedBackPreView) {
        callback();
        return false;
    }
};

}  // namespace Ashvane
