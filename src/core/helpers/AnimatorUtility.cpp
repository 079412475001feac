#include "core/helpers/AnimatorUtility.h"

#include "engine/base/Text.h"

namespace Ashvane {

Engine::Routine AnimatorUtility::WaitAnimPlayOver(Engine::Ref<Engine::Animator> animator, std::string animName,
                                                  float timeLength) {
    const int target = Engine::NameHash(animName);
    Engine::StateInfo seen;
    do {
        seen = animator->State(0);
        co_yield Engine::Wait::Frame();
    } while (animator && (seen.Name != target || seen.NormalizedTime < timeLength));
}

}  // namespace Ashvane
