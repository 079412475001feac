/*
 * Sends each line to up to two places: stderr, and the listeners of an event that the current
 * world holds. Write, Tell and Exception turn their input into a text and a stack and leave the
 * choice to Put. Without a world a line is only printed, whatever its level.
 */
#include "engine/base/Log.h"

#include <fmt/format.h>

#include <atomic>
#include <cstdio>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"

namespace Ashvane::Engine::Log {

namespace {

struct Lines {
    Event<const std::string&, const std::string&, LogLevel> Written;
    // Atomic, since Put reads it on whichever thread logs.
    std::atomic<bool> Echo{true};
    bool Raising = false;  // main thread only
};

const char* Prefix(LogLevel level) {
    switch (level) {
        case LogLevel::Error:
            return "Error: ";
        case LogLevel::Assert:
            return "Assert: ";
        case LogLevel::Warning:
            return "Warning: ";
        case LogLevel::Log:
            return "";
        case LogLevel::Exception:
            return "Exception: ";
    }
    return "";
}

void Print(LogLevel level, const std::string& text, const std::string& stack) {
    const std::string line = fmt::format("{}{}\n{}", Prefix(level), text, stack);
    std::fwrite(line.data(), 1, line.size(), stderr);  // one call, so that lines of several threads don't mix
}

// Without a world, neither isForTerminal nor Echo is looked at.
void Put(LogLevel level, const std::string& text, const std::string& stack, bool isForTerminal) {
    if (!WorldState::Any()) return Print(level, text, stack);
    Lines& lines = PerWorld<Lines>();
    if (lines.Echo && isForTerminal) Print(level, text, stack);
    // The thread is tested first, so that other threads never read the plain bool Raising. The
    // flag keeps a listener that logs from raising the event again without end.
    if (!WorldState::OnMainThread() || lines.Raising) return;
    lines.Raising = true;
    // A failing listener must not break the code that logs.
    Guard::Run([&] { lines.Written.Raise(text, stack, level); });
    lines.Raising = false;
}

// Rethrowing is how the type behind an exception_ptr can be examined; nothing leaves this
// function. A null pointer gives an empty stack.
std::string StackOf(const std::exception_ptr& error) {
    try {
        if (error != nullptr) std::rethrow_exception(error);
    } catch (const Error& ours) {
        return ours.StackTrace();
    } catch (...) {
        return {};  // only our own errors record a stack
    }
    return {};
}

}  // namespace

void Write(LogLevel level, std::string_view text) { Put(level, std::string(text), {}, level != LogLevel::Log); }

void Tell(std::string_view text) { Put(LogLevel::Log, std::string(text), {}, true); }

void Exception(const std::exception_ptr& error) { Put(LogLevel::Exception, Describe(error), StackOf(error), true); }

Event<const std::string&, const std::string&, LogLevel>& Written() { return PerWorld<Lines>().Written; }

void Echo(bool on) { PerWorld<Lines>().Echo = on; }

}  // namespace Ashvane::Engine::Log
