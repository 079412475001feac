/*
 * Keeps the variables in a vector that is searched by name from the front.
 */
#include "engine/behaviour/Blackboard.h"

#include <algorithm>
#include <utility>

namespace Ashvane::Engine {

const std::any* Blackboard::Find(std::string_view name) const {
    const auto found = std::ranges::find(m_Variables, name, &Variable::Name);
    return found == m_Variables.end() ? nullptr : &found->Value;
}

void Blackboard::Put(std::string_view name, std::any value) {
    const auto found = std::ranges::find(m_Variables, name, &Variable::Name);
    if (found != m_Variables.end()) {
        // The new value may have another type.
        found->Value = std::move(value);
    } else {
        // This can move the vector's elements, so pointers from an earlier Find become invalid.
        m_Variables.push_back({std::string(name), std::move(value)});
    }
}

}  // namespace Ashvane::Engine
