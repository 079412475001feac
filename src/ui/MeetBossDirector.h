#pragma once

#include "engine/base/Curve.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Introduces the boss: the camera moves to the boss, who appears and speaks, and then back to the hero.
class MeetBossDirector {
public:
    static bool CheckBossDrama();  // starts the introduction; false in a room without a boss

    // Moves the camera to the boss, or back to the hero. The curve gives the part of the way over the time in seconds.
    static Engine::Routine TranslateCamera(Engine::Curve animationCurve, bool isRevert);
};

}  // namespace Ashvane
