#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

// 32 bits of a name; one function for states, parameters and shader properties. Never 0 but for "".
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

// Serves authored patterns: "{0}", "{0:D2}", "{0:N0}", "{0:F1}", "{0:C2}"; "{00}" is index 0, "{{" a brace.
// Plain floats have at most 7 significant digits, no trailing zeros and always a point; bools are "True", "False".
// A pattern that asks for a missing value throws.
template <class... A> std::string Format(std::string_view pattern, const A&... arguments) {
    return Detail::FormatValues(pattern, {Detail::ToFormatValue(arguments)...});
}

// Where screens count characters they count 16-bit units; a cut never leaves half a pair.
namespace Utf16 {

int Length(std::string_view text);
std::string First(std::string_view text, int units);
std::string ToLower(std::string_view text);

}  // namespace Utf16

std::string ValidUtf8(std::string_view text);  // replaces broken sequences; for every text from outside
bool IsValidUtf8(std::string_view text);

// A regular expression that searches anywhere, ignores case and knows lookahead, \uXXXX and \p{C}.
class Pattern {
public:
    explicit Pattern(std::string_view expression);  // throws when it can't be read
    bool Found(std::string_view text) const;
    std::string Replace(std::string_view text, std::string_view by) const;  // every match; "$1" names a group

private:
    struct Expression;
    std::shared_ptr<const Expression> m_Expression;
};

}  // namespace Ashvane::Engine
