#pragma once

#include <string>
#include <string_view>

#include "engine/animation/Animator.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

class AnimatorUtility {
public:
    // Until the first layer has played the named state that far, or the animator is gone. A whole round is 1.
    static Engine::Routine WaitAnimPlayOver(Engine::Ref<Engine::Animator> animator, std::string animName,
                                            float timeLength);
    static float ClipLength(const Engine::Animator& animator, std::string_view clip);  // seconds; 0 without one
};

}  // namespace Ashvane
