#pragma once

namespace Ashvane::Engine {

class Animator;

// The current state of an animator's layer.
struct StateInfo {
    int Name = 0;              // NameHash of the state's name; 0 for an unknown layer
    float Length = 0;          // seconds at animator speed 1; 0 for an empty state
    float NormalizedTime = 0;  // goes on beyond 1, also in loops
    bool Loop = false;
};

// Called when the machine itself changes the state, not for `Animator::Play`. The machine's file attaches behaviours;
// each animator has its own objects for each state.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;
    virtual void OnStateEnter(Animator&, const StateInfo&, int layer) {}
    virtual void OnStateExit(Animator&, const StateInfo&, int layer) {}
};

}  // namespace Ashvane::Engine
