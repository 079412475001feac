/*
 * Turns enums into text and back by searching their described values in order, with decimal text
 * as the way out for values that have no name.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/WholeNumber.h"
#include "engine/data/Describe.h"

namespace Ashvane::Engine {

template <class E>
    requires std::is_enum_v<E>
std::string EnumName(E value) {  // the first described name; decimal text when there is none
    for (const auto& [name, described] : EnumDescription<E>::Values)
        if (described == value) return std::string(name);
    return std::to_string(static_cast<std::underlying_type_t<E>>(value));
}

template <class E>
    requires std::is_enum_v<E>
std::optional<E> EnumValue(std::string_view text) {  // exact name, or decimal text
    for (const auto& [name, described] : EnumDescription<E>::Values)
        if (name == text) return described;
    const auto number = WholeNumber<std::underlying_type_t<E>>(text);
    // The number isn't compared with the described values, so the result can be an enum value
    // without a name.
    return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
}

}  // namespace Ashvane::Engine
