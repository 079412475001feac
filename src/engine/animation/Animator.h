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

// Plays a state machine on its object, the joints of its figure and what stands below it. States and parameters are
// named by NameHash; unknown ones change nothing and read as 0.
//
// `Play` switches at once and reports nothing: `State` answers the new state when it returns, while pose, root motion
// and clip events follow with the next animator step. What the machine changes by itself is told to the states'
// behaviours: first the exit of the old state, then the entry of its successor, unless the exit led elsewhere.
class Animator : public Animated {
public:
    Animator();
    ~Animator() override;

    Ref<StateMachine> Machine;  // authored

    void Play(int state, int layer = 0);                     // a state still playing goes on
    void Play(int state, int layer, float normalizedStart);  // always from there
    StateInfo State(int layer = 0) const;
    bool HasState(int layer, int state) const;
    int LayerCount() const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);  // 0 to 1
    float Speed() const { return m_Speed; }
    void SetSpeed(float speed);  // 1 at first; a negative one stands still

    // Somebody else moves the figure: the machine stands still until he gives it back. As often as it was lent.
    void Lend() { m_Lent++; }
    void TakeBack() { m_Lent--; }

    float GetFloat(int parameter) const;
    void SetFloat(int parameter, float value);
    void SetBool(int parameter, bool value);
    void SetTrigger(int parameter);  // stays set until a change of state spends it
    void ResetTrigger(int parameter);

    std::vector<ClipInfo> Clips() const;  // by the model's names; clips of tracks by those of their states
    template <class T> std::vector<T*> Behaviours() const;

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Step() override;

private:
    MachinePlayer* Player() const;  // none without a machine
    std::vector<StateBehaviour*> AllBehaviours() const;
    float* Parameter(int id) const;
    void Begin(int state, int layer, float normalizedStart);
    void Advance(MachinePlayer& player, int layer, StepRecord& record);
    void MoveOn(MachinePlayer& player, int layer, const Departure& departure, float seconds, StepRecord& record);
    void Report(StepRecord& record);

    mutable std::shared_ptr<MachinePlayer> m_Player;  // shared with a step that runs while the machine is exchanged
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
