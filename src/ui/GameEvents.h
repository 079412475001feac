#pragma once

#include "core/events/EventDispatcher.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

// The way into the next scene, in this order.
struct LoadAllow {};          // the loading screen covers everything
struct LoadFinish {};         // the hero stands in the new scene
struct LoadingViewFinish {};  // the loading screen has left
struct LevelLoadCompleted {};

}  // namespace Ashvane::GameEvent
