#pragma once

#include <exception>
#include <string>
#include <utility>

namespace Ashvane::Engine::Guard {

// An error that a single callback let escape: logged as an exception, and the loop goes on with the next callback.
void Report(const std::exception_ptr& error);

// Runs one callback so that its error is reported and stays here.
template <class F> void Run(F&& callback) noexcept {
    try {
        std::forward<F>(callback)();
    } catch (...) {
        Report(std::current_exception());
    }
}

// Who hears of reports besides the log: the tests, which fail on those that they didn't expect. One at a time.
using Watcher = void (*)(const std::string& text);
void Watch(Watcher watcher);

}  // namespace Ashvane::Engine::Guard
