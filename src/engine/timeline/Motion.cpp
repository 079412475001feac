/*
 * Plays one animation clip on a figure or on objects. OnPlay builds a rig and borrows the figure's
 * Animator, OnEvaluate computes joints, values and root motion from the time in the clip, and
 * OnStop gives the Animator back. An empty m_Rig means that there is nothing to show.
 */
#include "engine/timeline/Motion.h"

#include <cmath>

#include "engine/animation/Joints.h"
#include "engine/animation/StateMachine.h"
#include "engine/scene/SceneObject.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Ashvane::Engine {

void Motion::OnPlay(TimelinePlayer& player) {
    const TimelineOutput& output = player.OutputOf(*this);
    if (Clip.Machine() == nullptr || (!output.Target && output.Kind != TrackKind::Other)) return;
    // Only a track of kind Other gets here without a target; it animates from the player's own
    // object.
    SceneObject& moved = output.Target ? output.Target->Object() : player.Object();
    m_Rig = std::make_unique<Rig>(moved, *Clip.Machine());
    m_Before = m_Rig->AuthoredNodes();
    m_Rig->ReadNodes(m_Before);
    // Values that no track drives keep these authored numbers, since ShowTracks writes the whole
    // list.
    m_Values = m_Rig->AuthoredValues();
    m_Animator = dynamic_cast<Animator*>(output.Target.Get());
    if (m_Animator) m_Animator->Lend();
}

void Motion::OnStop(TimelinePlayer&) {
    if (m_Animator) m_Animator->TakeBack();
    m_Animator = nullptr;
    m_Rig.reset();
}

void Motion::OnEvaluate(TimelinePlayer& player) {
    if (m_Rig == nullptr) return;
    const MachineState& state = Clip.Machine()->Layers[0].States[1];
    // The playhead can jump past the end before the last call: for Start 2 and Duration 3, a
    // playhead at 9 gives 3.
    const auto time = float(std::clamp(player.Time() - Start, 0.0, Duration));
    if (!state.Clips.empty()) ShowJoints(state, time);
    if (!state.Tracks.empty()) ShowTracks(state, time);
    const TimelineOutput& output = player.OutputOf(*this);
    if (state.Move.KeyCount() > 0 && output.Target) {
        // Measured from the output's stored offset each time, not added to the last position, so
        // the frame rate causes no drift.
        const Vector3 way = output.RotationOffset * Vector3{0, 0, state.Move(time)};
        output.Target->GetTransform().SetPose(output.PositionOffset + way, output.RotationOffset);
    }
}

void Motion::ShowJoints(const MachineState& state, float time) {
    const ModelClip& clip = *state.Clips[0].Clip;
    const std::vector<ModelNode>& nodes = Clip.Machine()->Figure->Nodes;
    // Starts from the authored pose, so that nothing from the previous frame remains in joints
    // that the clip doesn't set.
    m_Joints = m_Rig->AuthoredNodes();
    // A loop of length 2 shows second 1 at time 5. Length 0 is excluded because fmod by 0 isn't a
    // number.
    SampleClip(clip, state.Loops && clip.Length > 0 ? std::fmod(time, clip.Length) : time, m_Joints);
    // The old pose's weight falls from 1 to 0: at 0.125 s of a 0.5 s fade it is 0.75. A Fade of 0
    // never gets to the division.
    if (time < state.Fade) MixJoints(m_Joints, m_Before, 1 - time / state.Fade);
    const std::vector<int>& moved = Clip.Machine()->MovedNodes;
    for (const int node : moved) {  // only the topmost joints: the others are below them
        const int parent = nodes[std::size_t(node)].Parent;
        // The binary search needs MovedNodes in ascending order.
        if (std::ranges::binary_search(moved, parent)) continue;
        m_Joints[std::size_t(node)].Position.y += Height(time);
    }
    m_Rig->WriteNodes(m_Joints);
}

void Motion::ShowTracks(const MachineState& state, float time) {
    for (const ValueTrack& track : state.Tracks) m_Values[std::size_t(track.Value)] = track.Keys(time);
    m_Rig->WriteValues(m_Values);
}

}  // namespace Ashvane::Engine
