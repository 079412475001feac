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

// Animates its track's figure, or objects of the timeline. Meanwhile the figure's own state machine is paused. The
// figure stays in place unless the clip has root motion ("move").
class Motion : public TimelineClip {
public:
    SingleClip Clip;
    Curve Height;  // raises the figure's joints: metres over the clip's time

    void OnPlay(TimelinePlayer& player) override;
    void OnEvaluate(TimelinePlayer& player) override;
    void OnStop(TimelinePlayer& player) override;

private:
    void ShowJoints(const MachineState& state, float time);
    void ShowTracks(const MachineState& state, float time);

    std::unique_ptr<Rig> m_Rig;
    Ref<Animator> m_Animator;
    std::vector<Pose> m_Before, m_Joints;  // poses of the figure's nodes: before the clip, and now
    std::vector<float> m_Values;
};

}  // namespace Ashvane::Engine
