#pragma once

#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

// Its track's object, authored inactive, is there only while this lasts.
class Appearance : public TimelineClip {
public:
    void OnPlay(TimelinePlayer& player) override { Show(player, true); }
    void OnStop(TimelinePlayer& player) override { Show(player, false); }

private:
    void Show(TimelinePlayer& player, bool shown) const;
};

}  // namespace Ashvane::Engine
