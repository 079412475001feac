#pragma once

#include <array>
#include <string>

#include "battle/InputStages.h"
#include "core/events/EventDispatcher.h"

// Events of the objects that the hero can use, for the whole game.
namespace Ashvane::GameEvent {

// The hero touches an object that can be used.
struct InputStageChanged {
    InputStage Stage = InputStage::None;
    bool HasExtraEvent = false;  // the object can be used in a second way
    Ashvane::InteractiveType InteractiveType = Ashvane::InteractiveType::Common;
    std::array<std::string, 2> Tips;  // button texts for both ways
};

// The hero has left the object.
struct RecoverInputStage {};

}  // namespace Ashvane::GameEvent
