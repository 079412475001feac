#pragma once

#include <memory>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Rig.h"
#include "engine/base/Curve.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

struct MachineState;

// Moves its track's figure, or whatever the timeline brings along. While it does, the figure's own machine stands
// still. A figure stays where it is, unless its clip has a way ("move") of its own.
class Motion : public TimelineClip {
public:
    SingleClip Clip;
    Curve Height;  // lifts the figure's joints: metres over the clip's time

    void OnPlay(TimelinePlayer& player) override;
    void OnEvaluate(TimelinePlayer& player) override;
    void OnStop(TimelinePlayer& player) override;

private:
    void ShowJoints(const MachineState& state, float time);
    void ShowTracks(const MachineState& state, float time);

    std::unique_ptr<Rig> m_Rig;
    Ref<Animator> m_Animator;
    std::vector<Pose> m_Before, m_Joints;  // as the figure stood at first, and as it stands now
    std::vector<float> m_Values;
};

}  // namespace Ashvane::Engine
