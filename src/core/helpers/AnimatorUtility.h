#pragma once

#include <string>
#include <string_view>

#include "engine/animation/Animator.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

class AnimatorUtility {
public:
    // Waits until the first layer has played the named state up to the normalized time `timeLength` (1: the whole
    // clip). Ends at once without such a state, and when the animator is destroyed.
    static Engine::Routine WaitAnimPlayOver(Engine::Ref<Engine::Animator> animator, std::string animName,
                                            float timeLength);
    // Seconds; 0 when there is no such clip.
    static float ClipLength(const Engine::Animator& animator, std::string_view clip);
};

}  // namespace Ashvane
