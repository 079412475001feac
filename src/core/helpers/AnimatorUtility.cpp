/*
 * Follows the progress of an animator's state frame by frame, and looks up the lengths of clips by
 * name.
 */
#include "core/helpers/AnimatorUtility.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace Ashvane {

Engine::Routine AnimatorUtility::WaitAnimPlayOver(Engine::Ref<Engine::Animator> animator, std::string animName,
                                                  float timeLength) {
    const int target = Engine::NameHash(animName);
    // The yield is the loop's step, so one more frame passes after the check that ends the wait.
    // `animator` is tested again after each frame, since it may have been destroyed meanwhile.
    for (bool isOver = false; animator && !isOver; co_yield Engine::Wait::Frame()) {
        const Engine::StateInfo seen = animator->State(0);
        // The name must match too, or the progress of another state would end the wait.
        isOver = !animator->HasState(0, target) || (seen.Name == target && seen.NormalizedTime >= timeLength);
    }
}

float AnimatorUtility::ClipLength(const Engine::Animator& animator, std::string_view clip) {
    const std::vector<Engine::ClipInfo> clips = animator.Clips();
    const auto found = std::ranges::find(clips, clip, &Engine::ClipInfo::Name);
    return found != clips.end() ? found->Length : 0;
}

}  // namespace Ashvane
