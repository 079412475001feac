#pragma once

#include <functional>

#include "actors/Fwd.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Walks the hero to a target without the player's input, such as through a door. The hero keeps his height. The walk
// ends half a metre before the target, or as soon as `goesOn` returns false. The caller must lock the player's control.
Engine::Routine ScriptedWalk(Engine::Ref<PlayerActor> hero, Engine::Vector3 target, std::function<bool()> goesOn);

}  // namespace Ashvane
