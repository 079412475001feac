#pragma once

#include "engine/base/Text.h"

// Names that code and authored state machines share.
namespace Ashvane::AnimationDefinition {

struct State {
    static constexpr int Locomotion = Engine::NameHash("Locomotion");
    static constexpr int Dash = Engine::NameHash("Dash");
    static constexpr int Hurt = Engine::NameHash("Hurt");
    static constexpr int Born = Engine::NameHash("Birth");
    static constexpr int Death = Engine::NameHash("Death");
    static constexpr int OverrideEmpty = Engine::NameHash("OverrideEmpty");
    static constexpr int Relive = Engine::NameHash("Relive");
    static constexpr int Enter = Engine::NameHash("Enter");  // this and the next one belong to the loading screen
    static constexpr int Exit = Engine::NameHash("Exit");
};

struct Parameter {
    static constexpr int MovementSpeed = Engine::NameHash("MovementSpeed");
    static constexpr int AnyInput = Engine::NameHash("AnyInput");
    static constexpr int Disappear = Engine::NameHash("Disappear");  // a trigger in the state machines of effects
    static constexpr int Struck = Engine::NameHash("Struck");  // a trigger: a blow that doesn't interrupt the actor
};

struct Layer {
    static constexpr int BaseLayer = 0;
    static constexpr int OverrideLayer = 1;  // plays skills over the base layer
};

}  // namespace Ashvane::AnimationDefinition
