#include "engine/base/Guard.h"

#include <atomic>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Ashvane::Engine::Guard {

namespace {

std::atomic<Watcher> watching{nullptr};  // one for the process, so that it also gets errors from the end of a world

}  // namespace

void Report(const std::exception_ptr& error) {
    if (const Watcher watcher = watching.load()) watcher(Describe(error));
    Log::Exception(error);
}

void Watch(Watcher watcher) { watching.store(watcher); }

}  // namespace Ashvane::Engine::Guard
