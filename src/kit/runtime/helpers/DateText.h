#pragma once

#include <string>
#include <string_view>

#include "kit/runtime/helpers/TimeUtils.h"

namespace Halvexkit {

std::string DateText(LocalTime time);  // short date and time, as people write them where the player lives

// By a pattern of the letters y M d H h m s f t ("yyyy-MM-dd HH:mm:ss.fff"); names of months and days (MMM, ddd and
// longer) in the player's language, everything else as it stands.
std::string DateText(LocalTime time, std::string_view pattern);

}  // namespace Halvexkit
