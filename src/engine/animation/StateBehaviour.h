#pragma once

namespace Ashvane::Engine {

class Animator;

// What an animator says about the state that a layer is in.
struct StateInfo {
    int Name = 0;              // NameHash of the state's name; 0: there is no such layer
    float Length = 0;          // seconds at animator speed 1; 0: an empty state
    float NormalizedTime = 0;  // grows past 1, for loops too
    bool Loop = false;
};

// Hears when the machine leaves a state by itself, and enters the next. Attached to states by the machine file, one
// object per animator and state. What code plays is reported to nobody.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;
    virtual void OnStateEnter(Animator&, const StateInfo&, int layer) {}
    virtual void OnStateExit(Animator&, const StateInfo&, int layer) {}
};

}  // namespace Ashvane::Engine
