#pragma once

#include "core/events/EventDispatcher.h"

// Events of this folder for the whole game.
namespace Ashvane::GameEvent {

// The change to the next scene, in this order.
struct LoadAllow {};          // the loading screen covers everything
struct LoadFinish {};         // the hero stands in the new scene
struct LoadingViewFinish {};  // the loading screen has closed
struct LevelLoadCompleted {};

}  // namespace Ashvane::GameEvent
