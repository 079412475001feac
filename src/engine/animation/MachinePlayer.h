#pragma once

#include <memory>
#include <vector>

#include "engine/animation/LayerPlayer.h"
#include "engine/animation/Rig.h"

namespace Ashvane::Engine {

// Plays all layers of one machine on one object. The animator keeps it as long as it has the machine.
class MachinePlayer {
public:
    struct Layer {
        LayerPlayer Player;
        float Weight = 1;
        float ShownWeight = 1;  // follows a falling weight gradually, so that the figure doesn't jump
        int BegunIn = -1;       // frame in which `Play` set the state: no time passes for it in that frame
        std::vector<std::vector<std::unique_ptr<StateBehaviour>>> Behaviours;  // behaviours of each state
    };

    MachinePlayer(SceneObject& object, const StateMachine& machine);

    const StateMachine& Machine() const { return m_Machine; }
    std::vector<Layer>& Layers() { return m_Layers; }
    std::vector<float>& Parameters() { return m_Parameters; }

    void SpendTriggers(const Leave& leave);
    void Show(float seconds);  // writes the combined pose and driven values of all layers
    void Reset();              // sets every layer to its entry state and restores the authored values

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
