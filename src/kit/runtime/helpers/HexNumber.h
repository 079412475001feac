#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>

namespace Halvexkit {

template <std::unsigned_integral T> std::optional<T> HexNumber(std::string_view text) {  // only digits; otherwise none
    T number = 0;
    const char *const begin = text.data(), *const end = begin + text.size();
    const auto [rest, error] = std::from_chars(begin, end, number, 16);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}

}  // namespace Halvexkit
