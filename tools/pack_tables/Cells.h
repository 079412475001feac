/*
 * Converts the text of one cell into a value, with the branch chosen at compile time by the type
 * of the value. Lists call the function again for each entry, so they accept whatever their entry
 * type accepts. Mistakes are returned without a place.
 */
#pragma once

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <string>
#include <string_view>
#include <vector>

#include "data/tables/TableFormat.h"
#include "engine/base/Text.h"
#include "engine/data/Describe.h"

// Reads a cell of a table: lists are separated by |, enumerators are written by name, true is "true". An empty cell
// leaves the value unchanged. Texts point into the cell. Returns the mistake, or "".
template <class T> std::string ReadCell(std::string_view cell, T& value) {
    using namespace Ashvane::Engine;
    if (cell.empty()) return {};
    if constexpr (Tables::IsList<T>) {
        // Runs up to and including the size, so that a separator at the end counts as an empty
        // entry: "3|" fails at begin = 2, while "3|5" ends with begin = 4.
        for (std::size_t begin = 0; begin <= cell.size();) {
            const std::size_t end = std::min(cell.find('|', begin), cell.size());
            if (begin == end) return "an entry of the list is empty";
            const std::string mistake = ReadCell(cell.substr(begin, end - begin), value.emplace_back());
            if (!mistake.empty()) return mistake;
            begin = end + 1;
        }
        return {};
    } else if constexpr (std::same_as<T, std::string_view>) {
        value = cell;
        return IsValidUtf8(cell) ? "" : "the text isn't UTF-8";
    } else if constexpr (std::same_as<T, bool>) {
        value = cell == "true";
        return value || cell == "false" ? "" : fmt::format("\"{}\" is neither true nor false", cell);
    } else if constexpr (std::is_enum_v<T>) {
        std::string names;
        // Collects the names while searching, so that a failed search can list all valid ones.
        for (const auto& [name, member] : EnumDescription<T>::Values) {
            if (name == cell) return value = member, "";
            names += fmt::format("{}{}", names.empty() ? "" : ", ", name);
        }
        return fmt::format("there is no \"{}\", valid: {}", cell, names);
    } else {
        const char* const end = cell.data() + cell.size();
        const auto [rest, error] = std::from_chars(cell.data(), end, value);
        const char* const kind = std::is_integral_v<T> ? "a whole number" : "a number";
        // Comparing with the end rejects "12x", and "2.5" for a whole number. The last test
        // rejects "inf" and "nan", which from_chars accepts for floating-point types.
        return error == std::errc() && rest == end && std::isfinite(value) ? ""
                                                                           : fmt::format("\"{}\" isn't {}", cell, kind);
    }
}
