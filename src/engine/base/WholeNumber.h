#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>

namespace Ashvane::Engine {

// Reads a whole number in decimal digits. None for any other text, and for a number that the type can't represent.
template <std::integral T> std::optional<T> WholeNumber(std::string_view text) {
    T number{};
    const char *const begin = text.data(), *const end = begin + text.size();
    const auto [rest, error] = std::from_chars(begin, end, number);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}

}  // namespace Ashvane::Engine
