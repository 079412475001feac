#pragma once

#include <exception>
#include <future>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// Runs work on other threads: `PerWorld<BackgroundWork>()`. In tests and other runs without a real clock each frame
// waits for it, so that a run repeats exactly, however fast the disk is. When the system has no thread left, `Start`
// does the work at once.
class BackgroundWork {
public:
    BackgroundWork();
    ~BackgroundWork() { Finish(); }
    BackgroundWork(const BackgroundWork&) = delete;
    BackgroundWork& operator=(const BackgroundWork&) = delete;

    template <class F> Pending<std::invoke_result_t<F>> Start(F work) {
        const Promise<std::invoke_result_t<F>> promise;
        const auto task = [promise, work = std::move(work)] {
            try {
                promise.Set(work());
            } catch (...) {
                promise.Fail(std::current_exception());
            }
        };
        Keep(std::async(task));
        return promise.Result();
    }
    void Finish();  // waits for all work; results arrive in the next completions step

private:
    void Keep(std::future<void> running);

    std::vector<std::future<void>> m_Running;
};

}  // namespace Ashvane::Engine
