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

// Raised for lines that the main thread writes. Lines that a listener writes meanwhile only reach the output.
Event<const std::string& /*text*/, const std::string& /*stack*/, LogLevel>& Written();

void Echo(bool on);  // whether lines also go to the standard error stream; on by default

}  // namespace Log

}  // namespace Ashvane::Engine
