/*
 * Checks and repairs UTF-8 text, and measures, cuts and lower-cases it for screens that count in
 * UTF-16 units. Next decodes one character and moves the position on; the other functions walk the
 * text with it. Positions are std::int32_t because ICU counts that way.
 */
#include "engine/base/Text.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cstring>

namespace Ashvane::Engine {

namespace {

icu::StringPiece Piece(std::string_view text) { return {text.data(), std::int32_t(text.size())}; }

// The character at `at`, negative for an invalid sequence. Moves `at` behind it.
UChar32 Next(std::string_view text, std::int32_t& at) {
    UChar32 character = 0;
    U8_NEXT(text.data(), at, std::int32_t(text.size()), character);  // NOLINT(bugprone-inc-dec-in-conditions)
    return character;
}

// Bytes before the first invalid sequence. Most text is ASCII, which is tested eight bytes at a time.
std::size_t ValidLength(std::string_view text) {
    constexpr std::uint64_t HighBits = 0x8080808080808080;
    const auto size = std::int32_t(text.size());
    std::int32_t at = 0;
    while (at < size) {
        // Starts with the high bits set, so that with fewer than eight bytes left the test below
        // fails and the text is read one character at a time.
        std::uint64_t eight = HighBits;
        if (size - at >= 8) std::memcpy(&eight, text.data() + at, sizeof eight);
        if ((eight & HighBits) == 0) {
            at += 8;
        } else if (text[std::size_t(at)] >= 0) {
            ++at;
        } else {
            const std::int32_t start = at;
            if (Next(text, at) < 0) return std::size_t(start);
        }
    }
    return text.size();
}

// An invalid sequence has a negative value and so counts as one unit, just as its replacement
// U+FFFD does.
int Units(UChar32 character) { return character > 0xFFFF ? 2 : 1; }

}  // namespace

namespace Utf16 {

int Length(std::string_view text) {
    int units = 0;
    for (std::int32_t at = 0; at < std::int32_t(text.size());) units += Units(Next(text, at));
    return units;
}

std::string First(std::string_view text, int units) {
    std::int32_t end = 0;
    for (std::int32_t at = 0; at < std::int32_t(text.size()); end = at) {
        units -= Units(Next(text, at));
        // `end` still lies behind the last character that fitted. For "a" and an emoji cut to 2
        // units: 2 - 1 = 1, then 1 - 2 = -1, so "a" is kept.
        if (units < 0) break;
    }
    return std::string(text.substr(0, std::size_t(end)));
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    const bool isPlain = std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 0x80; });
    if (isPlain) {
        for (char& c : lower) c = c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
        return lower;
    }
    // toUTF8String appends, so the copy has to go first. The root locale keeps the result
    // independent of the user's language.
    lower.clear();
    icu::UnicodeString::fromUTF8(Piece(text)).toLower(icu::Locale::getRoot()).toUTF8String(lower);
    return lower;
}

}  // namespace Utf16

bool IsValidUtf8(std::string_view text) { return ValidLength(text) == text.size(); }

std::string ValidUtf8(std::string_view text) {
    const std::size_t good = ValidLength(text);
    std::string valid(text.substr(0, good));
    for (auto at = std::int32_t(good); at < std::int32_t(text.size());) {
        const std::int32_t start = at;
        if (Next(text, at) >= 0) {
            valid.append(text.substr(std::size_t(start), std::size_t(at - start)));
        } else {
            // Next has already moved past the bad bytes, so one mark stands for the whole
            // sequence.
            valid += "\uFFFD";
        }
    }
    return valid;
}

}  // namespace Ashvane::Engine
