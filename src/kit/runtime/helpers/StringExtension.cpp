/*
 * Turns text into numbers, booleans and colours. Plain checks a number against a set of style
 * flags and rewrites it in one strict form, with TakeSign removing the sign first; Whole or
 * Fraction then converts that form to the wanted type. A number that fails at either stage becomes
 * 0, so callers can't tell it from a real 0. HexToColor is separate and throws instead.
 */
#include "kit/runtime/helpers/StringExtension.h"

#include <array>
#include <charconv>
#include <cstdlib>
#include <optional>
#include <string>

#include "engine/base/Error.h"
#include "engine/base/WholeNumber.h"
#include "kit/runtime/helpers/HexNumber.h"

namespace Halvexkit::StringExtension {

namespace {

// What a number may contain besides digits and a leading sign.
enum Style : unsigned {
    Integer = 0,
    TrailingSign = 1,
    Groups = 2,
    Point = 4,
    Exponent = 8,
    Parentheses = 16,
    // The sets decide what each reader accepts. "1,5" is 15 with Number or Any, because the comma
    // is a group separator, but it gives 0 with Float, which has no Groups.
    Number = TrailingSign | Groups | Point,
    Float = Point | Exponent,
    Any = Number | Exponent | Parentheses,
};

constexpr bool Digit(char c) { return c >= '0' && c <= '9'; }

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\n\v\f\r";
    const std::size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

// Removes the sign; true for a negative number. None for an empty text.
std::optional<bool> TakeSign(std::string_view& text, unsigned style) {
    const auto isSign = [](char c) { return c == '-' || c == '+'; };
    if (text.empty()) return std::nullopt;
    // One character can't be both brackets, so the size is at least 2 here. The inside isn't
    // trimmed and may not have its own sign: Plain refuses "( 12 )" and "(-12)".
    if ((style & Parentheses) && text.front() == '(' && text.back() == ')') {
        text = text.substr(1, text.size() - 2);
        return true;
    }
    // A leading sign is taken before a trailing one is looked for, and only one is removed. "- 12"
    // works because of the trim, while "-12-" keeps its last sign and is refused by Plain.
    if (isSign(text.front())) {
        const bool negative = text.front() == '-';
        text = Trimmed(text.substr(1));
        return negative;
    }
    if ((style & TrailingSign) && isSign(text.back())) {
        const bool negative = text.back() == '-';
        text = Trimmed(text.substr(0, text.size() - 1));
        return negative;
    }
    return false;
}

// Converts the number to the form that the standard library reads: "-12345.5e3". None when the text isn't a number.
std::optional<std::string> Plain(std::string_view text, unsigned style) {
    text = Trimmed(text);
    const std::optional<bool> negative = TakeSign(text, style);
    // At least one digit is required, so "-", "." and "," don't count as numbers.
    if (!negative || text.find_first_of("0123456789") == std::string_view::npos) return std::nullopt;
    std::string plain = *negative ? "-" : "";
    bool point = false;
    for (std::size_t i = 0; i < text.size(); i++) {
        const char c = text[i];
        if (Digit(c)) {
            plain += c;
        } else if (c == '.' && (style & Point) && !point) {
            plain += c;
            // From here on, a second point or a comma falls through to the refusal below.
            point = true;
        } else if (c == ',' && (style & Groups) && !point && i > 0) {
            // Commas are dropped without checking the size of the groups, so "1,2,3" becomes 123.
            // One at the very start is refused.
            continue;
        } else if ((c == 'e' || c == 'E') && (style & Exponent) && i > 0) {
            plain += text.substr(i);  // the library checks the exponent
            break;
        } else {
            return std::nullopt;
        }
    }
    return plain;
}

// Accepts a fraction only if it consists of zeros: "12.0" is cut to "12", while "12.5" gives 0 and
// isn't rounded. The style must not contain Exponent, because an "e" after the point would count
// as a digit other than 0.
template <class T> T Whole(std::string_view text, unsigned style) {
    std::string plain = Plain(text, style).value_or("");
    const std::size_t point = std::min(plain.find('.'), plain.size());
    if (plain.find_first_not_of('0', std::min(point + 1, plain.size())) != std::string::npos) return 0;
    plain.resize(point);
    return Engine::WholeNumber<T>(plain).value_or(0);
}

template <class T> T Fraction(std::string_view text, unsigned style) {
    const std::string plain = Plain(text, style).value_or("");
    T number = 0;
    const char* const end = plain.data() + plain.size();
    const auto [rest, error] = std::from_chars(plain.data(), end, number);
    // The whole text has to be used up: for "1e" the library reads 1 and stops at the "e", so the
    // result is 0. A number out of range, such as "1e999" for a float, also gives 0 and not
    // infinity.
    return error == std::errc() && rest == end ? number : T(0);
}

}  // namespace

bool IsEmptyString(std::string_view text) { return text.empty() || text == "none"; }

bool ToBool(std::string_view text) {
    std::string lower(Trimmed(text));
    // The cast is needed because tolower is undefined for negative values, which a plain char can
    // have for bytes above 127.
    for (char& c : lower) c = char(std::tolower(static_cast<unsigned char>(c)));
    return lower == "true";
}

// Integer has no TrailingSign either, so "12+" gives 0 here but 12 in the other whole types.
std::uint8_t ToByte(std::string_view text) { return Whole<std::uint8_t>(text, Integer); }
std::int8_t ToSbyte(std::string_view text) { return Whole<std::int8_t>(text, Number); }
std::int16_t ToShort(std::string_view text) { return Whole<std::int16_t>(text, Number); }
std::uint16_t ToUShort(std::string_view text) { return Whole<std::uint16_t>(text, Number); }
std::int32_t ToInt(std::string_view text) { return Whole<std::int32_t>(text, Number); }
std::uint32_t ToUInt(std::string_view text) { return Whole<std::uint32_t>(text, Number); }
std::int64_t ToLong(std::string_view text) { return Whole<std::int64_t>(text, Number); }
std::uint64_t ToULong(std::string_view text) { return Whole<std::uint64_t>(text, Number); }
float ToFloat(std::string_view text) { return Fraction<float>(text, Float); }
double ToDouble(std::string_view text) { return Fraction<double>(text, Any); }
long double ToDecimal(std::string_view text) { return Fraction<long double>(text, Any); }

Engine::Color HexToColor(std::string_view text) {
    const bool hasAlpha = text.size() == 8;
    // The length is checked here, so a wrong one throws at the first channel, before any substr
    // could start past the end. "FF8000" gives 1, 128 / 255 = 0.502 and 0, with alpha 1. A leading
    // "#" makes the length 7 and throws.
    const auto channel = [&](std::size_t at) {
        const auto byte = hasAlpha || text.size() == 6 ? HexNumber<std::uint8_t>(text.substr(at, 2)) : std::nullopt;
        if (!byte) throw Engine::Error("the text is no colour");
        return float(*byte) / 255;
    };
    return {channel(0), channel(2), channel(4), hasAlpha ? channel(6) : 1};
}

}  // namespace Halvexkit::StringExtension
