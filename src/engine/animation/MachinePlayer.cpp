/*
 * Combines the poses of a machine's layers, lowest first, and hands the result to the rig. Show
 * makes each layer sample its pose with the shared parameters, then mixes figure nodes and driven
 * values in two separate passes, weighting each layer by its cover times its shown weight. Both
 * passes start from the authored state, so whatever no layer covers returns to it.
 */
#include "engine/animation/MachinePlayer.h"

#include <algorithm>

#include "engine/animation/Joints.h"
#include "engine/animation/StateMachine.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {

namespace {

// A weight set from 1 to 0 loses at most 0.2 in a step of 0.02 s.
constexpr float WeightFade = 0.1f;  // seconds from full weight to none

auto CopyBehaviours(const StateMachine& machine) {
    std::vector<std::unique_ptr<StateBehaviour>> copies;
    copies.reserve(machine.Behaviours.size());
    for (const auto& behaviour : machine.Behaviours) copies.push_back(Kinds<StateBehaviour>::Copy(*behaviour, {}));
    return copies;
}

}  // namespace

// The layer players get a span over the rig's authored nodes, so the rig has to be built before
// them and outlive them.
MachinePlayer::MachinePlayer(SceneObject& object, const StateMachine& machine)
    : m_Machine(machine), m_Rig(object, machine), m_Nodes(m_Rig.AuthoredNodes()), m_Values(m_Rig.AuthoredValues()) {
    for (int i = 0; i < int(machine.Layers.size()); i++) {
        const MachineLayer& authored = machine.Layers[std::size_t(i)];
        Layer& layer = m_Layers.emplace_back(
            Layer{LayerPlayer(machine, i, m_Rig.AuthoredNodes()), authored.Weight, authored.Weight, -1, {}});
        for (std::size_t state = 0; state < authored.States.size(); state++) {
            layer.Behaviours.push_back(CopyBehaviours(machine));
        }
    }
    for (const MachineParameter& parameter : machine.Parameters) m_Parameters.push_back(parameter.Value);
    m_Poses.resize(m_Layers.size());
}

// Switches and numbers keep their values; only the triggers among the conditions go back to 0.
void MachinePlayer::SpendTriggers(const Leave& leave) {
    for (const Condition& condition : leave.When) {
        const auto index = std::size_t(condition.Parameter);
        if (m_Machine.Parameters[index].What == MachineParameter::Kind::Trigger) m_Parameters[index] = 0;
    }
}

void MachinePlayer::Show(float seconds) {
    for (std::size_t i = 0; i < m_Layers.size(); i++) {
        Layer& layer = m_Layers[i];
        // A rising weight shows at once because of the max; only a falling one is delayed.
        layer.ShownWeight = std::max(layer.Weight, layer.ShownWeight - seconds / WeightFade);
        m_Poses[i] = &(layer.ShownWeight > 0 ? layer.Player.Sample(m_Parameters) : layer.Player.Hide());
    }
    if (!m_Nodes.empty()) ShowNodes();
    if (!m_Values.empty()) ShowValues();
}

void MachinePlayer::ShowNodes() {
    const auto shareOf = [this](std::size_t i) { return Clamp01(m_Poses[i]->NodeCover * m_Layers[i].ShownWeight); };
    // With shares of 1, 1 and 0.5 from the bottom, this stops at 2: layer 1 is the base, layer 0
    // is skipped and layer 2 is mixed in. An adding layer is never the base, as it needs a pose to
    // bend.
    std::size_t first = m_Layers.size();  // one above the topmost layer that fully covers those below it
    while (first > 0 && (m_Machine.Layers[first - 1].Adds || shareOf(first - 1) < 1)) first--;
    const bool covered = first > 0;
    bool mixed = false;
    for (std::size_t i = first; i < m_Layers.size(); i++) mixed |= shareOf(i) > 0;
    // Nothing lies over the base, so its pose can be written without copying it to m_Nodes.
    if (covered && !mixed) {
        m_Rig.WriteNodes(m_Poses[first - 1]->Nodes);
        return;
    }
    m_Nodes = covered ? m_Poses[first - 1]->Nodes : m_Rig.AuthoredNodes();
    for (std::size_t i = first; i < m_Layers.size(); i++) {
        if (shareOf(i) <= 0) continue;
        if (m_Machine.Layers[i].Adds) {
            AddJoints(m_Nodes, m_Poses[i]->Nodes, m_Rig.AuthoredNodes(), shareOf(i));
        } else {
            MixJoints(m_Nodes, m_Poses[i]->Nodes, shareOf(i));
        }
    }
    m_Rig.WriteNodes(m_Nodes);
}

void MachinePlayer::ShowValues() {
    m_Values = m_Rig.AuthoredValues();
    for (std::size_t layer = 0; layer < m_Layers.size(); layer++) {
        const LayerPose& pose = *m_Poses[layer];
        for (std::size_t i = 0; i < m_Values.size(); i++) {
            // Adding layers are mixed like the others here; Adds only matters for nodes.
            m_Values[i] = Lerp(m_Values[i], pose.Values[i], pose.ValueCovers[i] * m_Layers[layer].ShownWeight);
        }
    }
    m_Rig.WriteValues(m_Values);
}

// Weights jump to their targets without the fade. Parameters keep their values.
void MachinePlayer::Reset() {
    for (Layer& layer : m_Layers) {
        layer.Player.Reset();
        layer.ShownWeight = layer.Weight;
    }
    m_Rig.WriteAuthored();
}

}  // namespace Ashvane::Engine
