// Format of Text.h.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace Ashvane::Engine::Detail {

namespace {

// The shortest decimal digits that read back as the same number: "12.5", not "12.500000002".
struct Decimal {
    // Digits only, without sign or point. `Fraction` has exactly the number of decimals asked for,
    // so it is empty for 0.
    std::string Whole, Fraction;
    bool Negative = false;
};

// Adds one to the last place of a digit string without a point: "199" becomes "200". If all digits
// are nines, the carry needs a new place: "99" turns to "00", then "100".
void RoundUp(std::string& digits) {
    for (std::size_t i = digits.size(); i-- > 0;) {
        if (digits[i] != '9') return void(digits[i]++);
        digits[i] = '0';
    }
    digits.insert(0, "1");
}

// Works on the text, so no binary rounding error gets in. Takes plain digits without an exponent.
// "9.995" with 2 decimals is cut to "999", rounded up to "1000" and split into "10" and "00".
Decimal Rounded(std::string_view digits, std::size_t decimals) {  // halves away from zero
    Decimal number;
    number.Negative = digits.starts_with('-');
    if (number.Negative) digits.remove_prefix(1);
    const std::size_t point = std::min(digits.find('.'), digits.size());
    std::string all(digits.substr(0, point));
    std::string fraction(digits.substr(std::min(point + 1, digits.size())));
    // Must be decided before `resize` cuts off the digit it looks at.
    const bool up = fraction.size() > decimals && fraction[decimals] >= '5';
    fraction.resize(decimals, '0');
    all += fraction;
    if (up) RoundUp(all);
    number.Whole = all.substr(0, all.size() - decimals);
    number.Fraction = all.substr(all.size() - decimals);
    // A number rounded to zero loses its sign: "-0.004" with 2 decimals gives "0.00".
    if (all.find_first_not_of('0') == std::string::npos) number.Negative = false;
    return number;
}

std::string Grouped(const std::string& whole) {
    std::string grouped;
    for (std::size_t i = 0; i < whole.size(); i++) {
        // A comma goes where the digits left are a multiple of three: "1234567" gets one before
        // "2" and one before "5".
        if (i > 0 && (whole.size() - i) % 3 == 0) grouped += ',';
        grouped += whole[i];
    }
    return grouped;
}

template <class T> std::string Plain(T value) {
    if constexpr (std::is_floating_point_v<T>) {
        if (std::isnan(value)) return "NaN";
        if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
        // Negative zero also equals 0 and would otherwise come out as "-0". Seven or fifteen
        // significant digits hide binary noise; very large or small values get an exponent.
        return value == 0 ? "0" : fmt::format("{:.{}G}", value, std::is_same_v<T, float> ? 7 : 15);
    } else {
        return fmt::format("{}", value);
    }
}

template <class T> std::string Digits(T value) {  // the shortest that read back as the same value, without exponent
    if constexpr (std::is_floating_point_v<T>) {
        // Enough for a `double` without exponent: the largest has 309 digits, and the tiniest need
        // less than 330 characters.
        std::array<char, 400> digits{};
        const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), value, std::chars_format::fixed);
        return {digits.data(), end.ptr};
    } else {
        return fmt::format("{}", value);
    }
}

// Reads the number after the style's letter: 2 for "F2", -1 for "F", which leaves the default to
// the caller. `style` must not be empty. Numbers outside 0 to 99 and trailing characters, as in
// "F2x", throw.
int DecimalsOf(std::string_view style) {
    int decimals = -1;
    const auto read = std::from_chars(style.data() + 1, style.data() + style.size(), decimals);
    // Comes before the error check, since reading a number from nothing fails too.
    if (style.size() == 1) return -1;
    if (read.ec != std::errc() || read.ptr != style.data() + style.size() || decimals < 0 || decimals > 99)
        throw Error(fmt::format("\"{}\" is no way to write a number", style));
    return decimals;
}

template <class T> std::string Number(T value, std::string_view style) {
    if (style.empty()) return Plain(value);
    const int decimals = DecimalsOf(style);
    const char kind = style[0];
    // For D the number is a minimum width, not a count of decimals. The sign stays outside it: -7
    // with "D3" gives "-007". A fractional type falls through to the error below.
    if (kind == 'D' && std::is_integral_v<T>) {
        const Decimal number = Rounded(Digits(value), 0);
        return fmt::format("{}{:0>{}}", number.Negative ? "-" : "", number.Whole, std::max(decimals, 0));
    }
    if (kind != 'F' && kind != 'N' && kind != 'C')
        throw Error(fmt::format("\"{}\" is no way to write this number: D for whole ones, F, N or C", style));
    if constexpr (std::is_floating_point_v<T>) {
        // Infinity and NaN have no digits to round. The style is checked before, so a wrong one
        // throws for them too.
        if (!std::isfinite(value)) return Plain(value);
    }
    // Without a number there are 2 decimals: 1234.5 gives "1,234.50" with "N", and -1234.5 gives
    // "-$1,234.50" with "C".
    const Decimal number = Rounded(Digits(value), std::size_t(decimals < 0 ? 2 : decimals));
    return fmt::format("{}{}{}{}{}", number.Negative ? "-" : "", kind == 'C' ? "$" : "",
                       kind == 'F' ? number.Whole : Grouped(number.Whole), number.Fraction.empty() ? "" : ".",
                       number.Fraction);
}

std::string Write(const FormatValue& value, std::string_view style) {
    return std::visit(
        [&](const auto& known) -> std::string {
            using T = std::decay_t<decltype(known)>;
            // Only numbers use the style; for the other kinds it is ignored, even if it couldn't
            // be read. `bool` needs its own branch because it also counts as an integral type.
            if constexpr (std::is_same_v<T, std::monostate>)
                return {};
            else if constexpr (std::is_same_v<T, bool>)
                return known ? "True" : "False";
            else if constexpr (std::is_same_v<T, std::string_view>)
                return std::string(known);
            else
                return Number(known, style);
        },
        value);
}

[[noreturn]] void Refuse(std::string_view pattern, const char* why) {
    throw Error(fmt::format("the text \"{}\" {}", pattern, why));
}

}  // namespace

// Replaces markers such as "{0}" or "{1:F2}" with the values at these indexes, which may repeat or
// come in any order. Values without a marker are ignored; an index beyond the list throws.
std::string FormatValues(std::string_view pattern, const std::vector<FormatValue>& values) {
    std::string text;
    for (std::size_t at = 0; at < pattern.size(); at++) {
        const char character = pattern[at];
        if (character != '{' && character != '}') {
            text += character;
        } else if (at + 1 < pattern.size() && pattern[at + 1] == character) {
            // Writes one brace of a doubled pair; this step and the loop's own skip both.
            text += pattern[at++];
        } else {
            const std::size_t end = pattern.find('}', at);
            if (character == '}' || end == std::string_view::npos) Refuse(pattern, "has a brace without its other");
            const std::string_view marker = pattern.substr(at + 1, end - at - 1);
            std::size_t index = 0;
            // For "0:F2" this reads 0 and leaves ":F2". An empty marker, a minus sign or an index
            // too large for `size_t` is refused below.
            const auto read = std::from_chars(marker.data(), marker.data() + marker.size(), index);
            const std::string_view rest = marker.substr(std::size_t(read.ptr - marker.data()));
            if (read.ec != std::errc() || (!rest.empty() && rest[0] != ':'))
                Refuse(pattern, "has a marker without a number");
            if (index >= values.size()) Refuse(pattern, "asks for more values than there are");
            // "{0:}" has an empty style and is written like "{0}".
            text += Write(values[index], rest.empty() ? rest : rest.substr(1));
            // The loop's step then moves past the closing brace.
            at = end;
        }
    }
    return text;
}

}  // namespace Ashvane::Engine::Detail
