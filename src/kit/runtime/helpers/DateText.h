#pragma once

#include <string>
#include <string_view>

#include "kit/runtime/helpers/TimeUtils.h"

namespace Halvexkit {

std::string DateText(LocalTime time);  // short date and time in the format of the player's region

// Follows a pattern such as "yyyy-MM-dd HH:mm:ss.fff", with the letters y M d H h m s f t. Names of months and days
// (MMM, ddd and longer) are in the player's language. Other characters are copied.
std::string DateText(LocalTime time, std::string_view pattern);

}  // namespace Halvexkit
