#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>

namespace Halvexkit {

// Reads a whole number in decimal digits. None for any other text, and for a number that the type can't represent.
template <std::integral T> std::optional<T> WholeNumber(std::string_view text) {
    T number = 0;
    const char* const end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}

}  // namespace Halvexkit
