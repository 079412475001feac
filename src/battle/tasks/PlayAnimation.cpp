/*
 * Starts an animator state by name, counts its duration down frame by frame and then succeeds.
 * `Execute` sets the duration and `Stop` switches off the root motion that `Execute` switched on.
 */
#include <algorithm>

#include <fmt/format.h>

#include "actors/AnimatorDirector.h"
#include "battle/tasks/MonsterMoveTask.h"
#include "battle/tasks/TreeUser.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Plays one animation. The monster stands still, or moves by root motion.
class PlayAnimation : public MonsterMoveTask {
public:
    std::string AnimaitonName;  // the name of the state and of its clip
    bool Rootmotion = false;
    float LeftTime = 0;  // duration in seconds when there is no such clip

    std::string FindMistake(const TreeUser& user) const override;

private:
    void Execute() override;
    void Update() override;
    void Stop() override;
};

DESCRIBE(PlayAnimation, (MonsterMoveTask), AnimaitonName, Rootmotion, LeftTime);

CONTENT_KIND(Engine::TreeNode, PlayAnimation);

void PlayAnimation::Execute() {
    if (Rootmotion) Self()->EnableRootMotion();
    Halt();
    AnimatorDirector& animator = Self()->Animator();
    animator.Play(Engine::NameHash(AnimaitonName));
    const std::vector<Engine::ClipInfo> clips = animator.Animator().Clips();
    const auto clip = std::ranges::find(clips, AnimaitonName, &Engine::ClipInfo::Name);
    // `Update` counts this same field down, so the clip's length has to be written anew at each
    // start. A clip of 0.5 seconds replaces an authored 2, and at 0.1 seconds a frame it lasts
    // about five updates.
    if (clip != clips.end()) LeftTime = clip->Length;
}

void PlayAnimation::Update() {
    LeftTime -= Engine::Time::Delta();
    if (LeftTime <= 0) End(true);
}

void PlayAnimation::Stop() {
    // The monster may already be gone when the task stops.
    if (Rootmotion && Self() != nullptr) Self()->DisableRootMotion();
}

std::string PlayAnimation::FindMistake(const TreeUser& user) const {
    // Without a state machine there is nothing to compare with, so the name passes.
    const bool known = user.Machine == nullptr || !user.Machine->StateName(Engine::NameHash(AnimaitonName)).empty();
    return known ? "" : fmt::format("its figure has no state \"{}\"", AnimaitonName);
}

}  // namespace Ashvane
