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

std::string ConvertJsonString(std::string_view text);  // with an indent of 4; a text that isn't JSON stays as it is
std::string GetMD5Hash(std::string_view text);         // of its ASCII form, in upper-case digits

std::string Validate(std::string_view text);  // without control characters and what needs more than 16 bits
std::string RemoveEmoji(std::string_view text, std::string_view pattern);  // without the matches of the expression
std::string ValidateEx(std::string_view text);  // letters and digits stay; punctuation, blanks and pictures go

// A player's id as it is shown, and back. The text is hexadecimal; one that isn't throws.
std::string PlayerIdToString(std::uint64_t playerId);
std::uint64_t StringToPlayerId(std::string_view text);

// What a link says after its "?". Escapes stay as they are; a name with no value, or with more than one "=", has "".
NameValues ParseQueryString(std::string_view text);

}  // namespace Halvexkit::Utils
