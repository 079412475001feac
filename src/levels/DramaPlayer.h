#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// Starts the drama that fits an event. One drama plays at a time: a new one ends the current one, whose callback is
// called. A drama that is ended early is recorded as played if any of its words were shown.
class DramaPlayer {
public:
    // `subjectId` is the id of a role (-1: the hero's), or of the monster that appears.
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, int subjectId = -1) {
        return TryTriggerDrama(triggerType, {}, subjectId, -1, true);
    }
    // `callback` is called when the drama has ended. Without a drama for this event it is called at once, and the
    // result is false.
    static bool TryTriggerDrama(Tables::DramaTriggerType triggerType, const Engine::Listener<>& callback, int subjectId,
                                int flagstoneId, bool isNeedBackPreView);

    // Plays a sentence of a cut-scene and those chained to it. It isn't recorded as played.
    static void StartPlayDramaFromTimeLine(Tables::DramaActType dramaActType, int sentenceId,
                                           const Engine::Listener<>& callback);

    static bool IsPlaying();

    // Ends the current drama, unless its words can still be read.
    static void OnRoomLeft();
};

}  // namespace Ashvane
