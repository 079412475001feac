#include "engine/base/Text.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace Ashvane::Engine {

namespace {

icu::StringPiece Piece(std::string_view text) { return {text.data(), std::int32_t(text.size())}; }

}  // namespace

namespace Utf16 {

int Length(std::string_view text) {
    const auto size = std::int32_t(text.size());
    int units = 0;
    for (std::int32_t at = 0; at < size;) {
        UChar32 character = 0;
        U8_NEXT_OR_FFFD(text.data(), at, size, character);
        units += U16_LENGTH(character);
    }
    return units;
}

std::string First(std::string_view text, int units) {
    const auto size = std::int32_t(text.size());
    std::int32_t end = 0;
    for (std::int32_t at = 0; at < size; end = at) {
        UChar32 character = 0;
        U8_NEXT_OR_FFFD(text.data(), at, size, character);
        units -= U16_LENGTH(character);
        if (units < 0) break;
    }
    return std::string(text.substr(0, std::size_t(end)));
}

std::string ToLower(std::string_view text) {
    std::string lower;
    icu::UnicodeString::fromUTF8(Piece(text)).toLower(icu::Locale::getRoot()).toUTF8String(lower);
    return lower;
}

}  // namespace Utf16

std::string ValidUtf8(std::string_view text) {
    const auto size = std::int32_t(text.size());
    std::string valid;
    valid.reserve(text.size());
    for (std::int32_t at = 0; at < size;) {
        const std::int32_t start = at;
        UChar32 character = 0;
        U8_NEXT(text.data(), at, size, character);
        if (character >= 0) {
            valid.append(text.substr(std::size_t(start), std::size_t(at - start)));
        } else {
            valid += "\uFFFD";
        }
    }
    return valid;
}

}  // namespace Ashvane::Engine
