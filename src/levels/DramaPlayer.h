#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// Begins what somebody has to say on an occasion. One drama plays at a time: another one cuts it off, and whoever
// waited for its end goes on.
class DramaPlayer {
public:
    // The subject is a role (-1: the hero's), or the monster that appears.
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, int subjectId = -1) {
        return TryTriggerDrama(triggerType, {}, subjectId, -1, true);
    }
    // The callback comes when everything is said: at once when there is nothing to say, which answers false.
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, const Engine::Listener<>& callback, int subjectId,
                                int flagstoneId, bool isNeedBackPreView);

    // One line of a cut-scene, and those chained after it. It doesn't count as said.
    static void StartPlayDramaFromTimeLine(Tables::DramaActType dramaActType, int sentenceId,
                                           const Engine::Listener<>& callback);

    // Ends the present drama. It counts as said unless none of its words were shown.
    static void OnRoomLeft();
};

}  // namespace Ashvane
