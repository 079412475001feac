#pragma once

#include <functional>

#include "actors/Fwd.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Leads the hero over the ground to a place that the player can't choose, such as through a door. He keeps his height,
// and stops half a metre before it, or as soon as he has to go there no longer. Whoever calls it holds the player's
// control.
Engine::Routine ScriptedWalk(Engine::Ref<PlayerActor> hero, Engine::Vector3 target, std::function<bool()> goesOn);

}  // namespace Ashvane
