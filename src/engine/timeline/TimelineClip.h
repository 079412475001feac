#pragma once

#include <string>

#include "engine/timeline/Fwd.h"

namespace Ashvane::Engine {

// A stretch of a timeline in which something happens. Authored kinds derive from it; every player has its own copies.
// `SetTime` of the player inside a callback counts at once.
class TimelineClip {
public:
    std::string DisplayName;
    double Start = 0, Duration = 0;  // seconds of the timeline

    virtual ~TimelineClip() = default;
    virtual void OnPlay(TimelinePlayer&) {}      // the playhead has come in
    virtual void OnStop(TimelinePlayer&) {}      // it has left, or the player pauses or stops
    virtual void OnEvaluate(TimelinePlayer&) {}  // every frame in between, and once more at its end

    double End() const { return Start + Duration; }
    bool Holds(double time) const { return time >= Start && time < End(); }

private:
    friend class TimelinePlayer;
    bool m_Plays = false;
};

}  // namespace Ashvane::Engine
