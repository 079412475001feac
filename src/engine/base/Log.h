#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Event.h"

namespace Ashvane::Engine {

enum class LogLevel { Error, Assert, Warning, Log, Exception };  // 0 to 4, in this order

namespace Log {

// These can be called from any thread. The terminal shows warnings and errors; plain lines are for the console.
void Write(LogLevel level, std::string_view text);
void Exception(const std::exception_ptr& error);
void Tell(std::string_view text);  // a plain line that an option asked for: the terminal shows it, too

// Raised for lines that the main thread writes. Lines that a listener writes meanwhile only reach the terminal.
Event<const std::string& /*text*/, const std::string& /*stack*/, LogLevel>& Written();

void Echo(bool on);  // whether the terminal shows anything; on by default

}  // namespace Log

}  // namespace Ashvane::Engine
