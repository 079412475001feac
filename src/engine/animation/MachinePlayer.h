#pragma once

#include <memory>
#include <vector>

#include "engine/animation/LayerPlayer.h"
#include "engine/animation/Rig.h"

namespace Ashvane::Engine {

// All layers of one machine on one object: what its animator keeps while it has this machine.
class MachinePlayer {
public:
    struct Layer {
        LayerPlayer Player;
        float Weight = 1;
        float ShownWeight = 1;  // follows the weight downwards within a moment, so that a figure doesn't jump
        int BegunIn = -1;       // frame in which its state was played: no time has passed for it yet
        std::vector<std::vector<std::unique_ptr<StateBehaviour>>> Behaviours;  // for each state
    };

    MachinePlayer(SceneObject& object, const StateMachine& machine);

    const StateMachine& Machine() const { return m_Machine; }
    std::vector<Layer>& Layers() { return m_Layers; }
    std::vector<float>& Parameters() { return m_Parameters; }

    void SpendTriggers(const Leave& leave);
    void Show(float seconds);  // puts joints and driven values where all layers together want them
    void Reset();              // every layer in its entry state, everything as authored

private:
    void ShowNodes();
    void ShowValues();

    const StateMachine& m_Machine;
    Rig m_Rig;
    std::vector<Layer> m_Layers;
    std::vector<float> m_Parameters;
    std::vector<const LayerPose*> m_Poses;
    std::vector<Pose> m_Nodes;
    std::vector<float> m_Values;
};

}  // namespace Ashvane::Engine
