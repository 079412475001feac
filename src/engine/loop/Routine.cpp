/*
 * Makes the waits that carry data and runs a coroutine from one wait to the next, passing an
 * escaped error to Step's caller.
 */
#include "engine/loop/Routine.h"

namespace Ashvane::Engine {

Wait Wait::Seconds(float gameSeconds) {
    Wait wait(Kind::Seconds);
    wait.m_Seconds = gameSeconds;
    return wait;
}

Wait Wait::For(Engine::Routine inner) {
    Wait wait(Kind::Routine);
    wait.m_Routine = std::make_shared<Engine::Routine>(std::move(inner));
    return wait;
}

bool Routine::Step() {
    if (m_Code == nullptr || m_Code.done()) return false;
    m_Code.resume();
    if (!m_Code.done()) return true;
    // The exchange empties Failure, so the error is thrown once; a further Step just returns
    // false.
    if (m_Code.promise().Failure) std::rethrow_exception(std::exchange(m_Code.promise().Failure, nullptr));
    return false;
}

}  // namespace Ashvane::Engine
