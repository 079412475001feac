#pragma once

#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

// Activates its track's object for the clip's duration. The object is authored inactive.
class Appearance : public TimelineClip {
public:
    void OnPlay(TimelinePlayer& player) override { Show(player, true); }
    void OnStop(TimelinePlayer& player) override { Show(player, false); }

private:
    void Show(TimelinePlayer& player, bool shown) const;
};

}  // namespace Ashvane::Engine
