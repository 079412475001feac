#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

// 32-bit hash of the names of animation states, parameters and shader properties. 0 only for "".
constexpr int NameHash(std::string_view name) {
    if (name.empty()) return 0;
    std::uint32_t hash = 2166136261u;
    for (const char c : name) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    return static_cast<int>(hash == 0 ? 1 : hash);
}

namespace Detail {

using FormatValue = std::variant<std::monostate, bool, std::int64_t, std::uint64_t, float, double, std::string_view>;

template <class T> FormatValue ToFormatValue(const T& value) {
    if constexpr (std::is_same_v<T, std::nullptr_t>) {
        return {};
    } else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, float> || std::is_same_v<T, double>) {
        return value;
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<std::int64_t>(value);
    } else if constexpr (std::is_integral_v<T> && std::is_signed_v<T>) {
        return static_cast<std::int64_t>(value);
    } else if constexpr (std::is_integral_v<T>) {
        return static_cast<std::uint64_t>(value);
    } else {
        return std::string_view(value);
    }
}

std::string FormatValues(std::string_view pattern, const std::vector<FormatValue>& values);

}  // namespace Detail

// Fills authored patterns: "{0}", "{0:D2}", "{0:N0}", "{0:F1}", "{0:C2}"; "{00}" is index 0, "{{" gives a brace. Plain
// floats have at most 7 significant digits, no trailing zeros and always a point; bools are "True", "False". A pattern
// that asks for a missing value throws.
template <class... A> std::string Format(std::string_view pattern, const A&... arguments) {
    return Detail::FormatValues(pattern, {Detail::ToFormatValue(arguments)...});
}

// Screens count characters in UTF-16 units. A cut never splits a surrogate pair.
namespace Utf16 {

int Length(std::string_view text);
std::string First(std::string_view text, int units);
std::string ToLower(std::string_view text);

}  // namespace Utf16

// Replaces invalid sequences; use it on all text from servers, files and players.
std::string ValidUtf8(std::string_view text);
bool IsValidUtf8(std::string_view text);

// A regular expression that matches anywhere in the text and ignores case. Supports lookahead, \uXXXX and \p{C}.
class Pattern {
public:
    explicit Pattern(std::string_view expression);  // throws when it is malformed
    bool Found(std::string_view text) const;
    std::string Replace(std::string_view text, std::string_view by) const;  // every match; "$1" names a group

private:
    struct Expression;
    std::shared_ptr<const Expression> m_Expression;
};

}  // namespace Ashvane::Engine
