#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Maths.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit::StringExtension {

bool IsEmptyString(std::string_view text);  // true for "none", too

// Read numbers as people write them: with blanks around them, with the sign before or after, as "12,345", and as "12.0"
// for a whole number. Return 0 or false for any other text, and for numbers that the type can't represent.
bool ToBool(std::string_view text);
std::uint8_t ToByte(std::string_view text);  // without "," and "."
std::int8_t ToSbyte(std::string_view text);
std::int16_t ToShort(std::string_view text);
std::uint16_t ToUShort(std::string_view text);
std::int32_t ToInt(std::string_view text);
std::uint32_t ToUInt(std::string_view text);
std::int64_t ToLong(std::string_view text);
std::uint64_t ToULong(std::string_view text);
float ToFloat(std::string_view text);          // "1.5e3", without ","
double ToDouble(std::string_view text);        // also "(12)" for -12
long double ToDecimal(std::string_view text);  // the same

Engine::Color HexToColor(std::string_view text);  // "RRGGBB" or "RRGGBBAA"; throws for anything else

}  // namespace Halvexkit::StringExtension
