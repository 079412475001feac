#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

class MachinePlayer;
class StateMachine;
struct Departure;
struct StepRecord;

struct ClipInfo {
    std::string Name;
    float Length = 0;  // seconds
};

// Plays a state machine on its object and the objects below it, which include the figure's joints. States and
// parameters are given by NameHash; unknown ones are ignored and read as 0.
//
// `Play` switches at once and calls no StateBehaviour. `State` returns the new state right away; pose, root motion and
// clip events follow with the next animator step. When the machine itself changes the state, it calls OnStateExit for
// the old state, then OnStateEnter for the new one, unless the exit callback played another state.
class Animator : public Animated {
public:
    Animator();
    ~Animator() override;

    Ref<StateMachine> Machine;  // authored

    void Play(int state, int layer = 0);                     // a state that is already playing continues
    void Play(int state, int layer, float normalizedStart);  // always restarts at this time
    StateInfo State(int layer = 0) const;
    bool HasState(int layer, int state) const;
    int LayerCount() const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);  // 0 to 1
    float Speed() const { return m_Speed; }
    void SetSpeed(float speed);  // default 1; negative values count as 0

    // Lend pauses the machine while other code, such as a timeline, moves the figure. Each Lend needs a TakeBack.
    void Lend() { m_Lent++; }
    void TakeBack() { m_Lent--; }

    float GetFloat(int parameter) const;
    void SetFloat(int parameter, float value);
    void SetBool(int parameter, bool value);
    void SetTrigger(int parameter);  // stays set until a state change uses it
    void ResetTrigger(int parameter);

    // Model clips have the model's names, clips of tracks the names of their states.
    std::vector<ClipInfo> Clips() const;
    template <class T> std::vector<T*> Behaviours() const;

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Step() override;

private:
    MachinePlayer* Player() const;  // nullptr without a machine. Creates the player at the first call
    std::vector<StateBehaviour*> AllBehaviours() const;
    float* Parameter(int id) const;
    void Begin(int state, int layer, float normalizedStart);
    void Advance(MachinePlayer& player, int layer, StepRecord& record);
    void MoveOn(MachinePlayer& player, int layer, const Departure& departure, float seconds, StepRecord& record);
    void Report(StepRecord& record);

    // Shared, so that a running step keeps its player when the machine is replaced.
    mutable std::shared_ptr<MachinePlayer> m_Player;
    float m_Speed = 1;
    int m_Lent = 0;
};

template <class T> std::vector<T*> Animator::Behaviours() const {
    std::vector<T*> found;
    for (StateBehaviour* behaviour : AllBehaviours()) {
        if (T* match = dynamic_cast<T*>(behaviour)) found.push_back(match);
    }
    return found;
}

}  // namespace Ashvane::Engine
