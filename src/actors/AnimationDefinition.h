#pragma once

#include "engine/base/Text.h"

// What code and authored state machines call the same.
namespace Ashvane::AnimationDefinition {

struct State {
    static constexpr int Locomotion = Engine::NameHash("Locomotion");
    static constexpr int Dash = Engine::NameHash("Dash");
    static constexpr int Hurt = Engine::NameHash("Hurt");
    static constexpr int Born = Engine::NameHash("Birth");
    static constexpr int Death = Engine::NameHash("Death");
    static constexpr int OverrideEmpty = Engine::NameHash("OverrideEmpty");
    static constexpr int Relive = Engine::NameHash("Relive");
    static constexpr int Enter = Engine::NameHash("Enter");  // of the loading screen, like the next
    static constexpr int Exit = Engine::NameHash("Exit");
};

struct Parameter {
    static constexpr int MovementSpeed = Engine::NameHash("MovementSpeed");
    static constexpr int AnyInput = Engine::NameHash("AnyInput");
    static constexpr int Disappear = Engine::NameHash("Disappear");  // a trigger of effects
};

struct Layer {
    static constexpr int BaseLayer = 0;
    static constexpr int OverrideLayer = 1;  // skills, while they play
};

}  // namespace Ashvane::AnimationDefinition
