#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "kit/runtime/helpers/NameValues.h"

namespace Halvexkit::Utils {

std::string FormatNumber(std::int64_t number);  // "12,345"
std::string FormatNumber(float number);
std::string FormatMoney(float amount);     // "$12.50"
std::string FormatSize(float bytes);       // "0K", "0.1K", "2.0K", "1.5M"
std::string GetLevelDisplay(int levelId);  // the last two digits

std::string ConvertJsonString(std::string_view text);  // indented by 4; a text that isn't JSON is returned unchanged
std::string GetMD5Hash(std::string_view text);         // of the text in ASCII; in upper case

std::string Validate(std::string_view text);  // removes control characters, and characters above U+FFFF
std::string RemoveEmoji(std::string_view text, std::string_view pattern);  // removes all matches of the expression
std::string ValidateEx(std::string_view text);  // keeps letters and digits; removes punctuation, blanks and emoji

// Convert a player's id to the hexadecimal text that players see, and back. Any other text throws.
std::string PlayerIdToString(std::uint64_t playerId);
std::uint64_t StringToPlayerId(std::string_view text);

// The parameters of a link, after its "?". Escape sequences aren't decoded. A parameter without "=", or with several,
// has the value "".
NameValues ParseQueryString(std::string_view text);

}  // namespace Halvexkit::Utils
