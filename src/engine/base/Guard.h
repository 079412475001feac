#pragma once

#include <exception>
#include <string>
#include <utility>

namespace Ashvane::Engine::Guard {

// Logs an exception that left a callback. It doesn't go further, so the caller can go on with the next callback.
void Report(const std::exception_ptr& error);

// Runs a callback and reports its exception instead of passing it on. Returns whether there was none.
template <class F> bool Run(F&& callback) noexcept {
    try {
        std::forward<F>(callback)();
        return true;
    } catch (...) {
        Report(std::current_exception());
        return false;
    }
}

// Called for each report, besides the log. Tests use it to fail on unexpected errors. A new watcher replaces the old
// one.
using Watcher = void (*)(const std::string& text);
void Watch(Watcher watcher);

}  // namespace Ashvane::Engine::Guard
