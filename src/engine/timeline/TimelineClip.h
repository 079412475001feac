#pragma once

#include <string>

#include "engine/timeline/Fwd.h"

namespace Ashvane::Engine {

// Base of the authored kinds of clips on a timeline. Every player has its own copies. `SetTime` of the player takes
// effect at once, also inside these callbacks.
class TimelineClip {
public:
    std::string DisplayName;
    double Start = 0, Duration = 0;  // seconds on the timeline

    virtual ~TimelineClip() = default;
    virtual void OnPlay(TimelinePlayer&) {}      // the playhead has entered the clip
    virtual void OnStop(TimelinePlayer&) {}      // the playhead has left the clip, or the player pauses or stops
    virtual void OnEvaluate(TimelinePlayer&) {}  // every frame in between, and once at the clip's end

    double End() const { return Start + Duration; }
    bool Holds(double time) const { return time >= Start && time < End(); }

private:
    friend class TimelinePlayer;
    bool m_Plays = false;
};

}  // namespace Ashvane::Engine
