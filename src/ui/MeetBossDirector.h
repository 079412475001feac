#pragma once

#include "engine/base/Curve.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Shows the hero who waits for him: the view goes to the boss, he appears and speaks, and it comes back.
class MeetBossDirector {
public:
    static bool CheckBossDrama();  // begins it; false in a room without a boss

    // The way there, or back: how much of it has been made over time, in seconds.
    static Engine::Routine TranslateCamera(Engine::Curve animationCurve, bool isRevert);
};

}  // namespace Ashvane
