/*
 * Hands calls from other threads to the main thread through one queue for each world. Post fills
 * Calls under the lock; RunPosted swaps it with the empty Running and works through that.
 */
#include "engine/loop/MainThread.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"

namespace Ashvane::Engine::MainThread {

namespace {

struct Posted {
    std::mutex Lock;
    std::vector<std::function<void()>> Calls, Running;
};

}  // namespace

bool IsCurrent() { return WorldState::OnMainThread(); }

void Require() {
    if (!IsCurrent()) throw Error("this belongs to the main thread: post it there");
}

void Post(std::function<void()> call) {
    Posted& posted = PerWorld<Posted>();
    std::lock_guard lock(posted.Lock);
    posted.Calls.push_back(std::move(call));
}

void Post(Listener<> listener) { Post(std::function<void()>(std::move(listener))); }

void RunPosted() {
    Posted& posted = PerWorld<Posted>();
    {
        std::lock_guard lock(posted.Lock);
        std::swap(posted.Calls, posted.Running);
    }
    // Runs without the lock, because a call may itself post and the mutex isn't recursive. The
    // exchange empties each entry before its call runs.
    for (std::function<void()>& call : posted.Running) Guard::Run(std::exchange(call, nullptr));
    posted.Running.clear();
}

bool AnyPosted() {
    Posted& posted = PerWorld<Posted>();
    std::lock_guard lock(posted.Lock);
    return !posted.Calls.empty();
}

void DropPosted() {
    Posted& posted = PerWorld<Posted>();
    // Declared outside the locked block, so the calls are destroyed after unlocking and their
    // destructors may post.
    std::vector<std::function<void()>> dropped;
    {
        std::lock_guard lock(posted.Lock);
        std::swap(posted.Calls, dropped);
    }
}

}  // namespace Ashvane::Engine::MainThread
