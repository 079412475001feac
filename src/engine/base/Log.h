#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Event.h"

namespace Ashvane::Engine {

enum class LogLevel { Error, Assert, Warning, Log, Exception };  // 0 to 4, in this order

namespace Log {

void Write(LogLevel level, std::string_view text);  // from any thread
void Exception(const std::exception_ptr& error);    // the same

// Lines of the main thread. A listener that logs itself is not called for its own lines.
Event<const std::string& /*text*/, const std::string& /*stack*/, LogLevel>& Written();

void Echo(bool on);  // whether this world's lines also go to the standard error stream; they do at first

}  // namespace Log

}  // namespace Ashvane::Engine
