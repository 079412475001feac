#pragma once

#include <exception>
#include <future>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// Work on threads of its own, beside the frames: `PerWorld<BackgroundWork>()`. Without a real clock no frame passes
// until it is done, so that a run repeats exactly, however quick the disk is.
class BackgroundWork {
public:
    BackgroundWork();
    ~BackgroundWork() { Finish(); }
    BackgroundWork(const BackgroundWork&) = delete;
    BackgroundWork& operator=(const BackgroundWork&) = delete;

    template <class F> Pending<std::invoke_result_t<F>> Start(F work) {
        const Promise<std::invoke_result_t<F>> promise;
        Keep(std::async(std::launch::async, [promise, work = std::move(work)] {
            try {
                promise.Set(work());
            } catch (...) {
                promise.Fail(std::current_exception());
            }
        }));
        return promise.Result();
    }
    void Finish();  // waits for all of it; its results are heard in the next completions step

private:
    void Keep(std::future<void> running);

    std::vector<std::future<void>> m_Running;
};

}  // namespace Ashvane::Engine
