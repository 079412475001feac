#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/behaviour/Blackboard.h"
#include "engine/data/Describe.h"

namespace Ashvane::Engine {

// A task's parameter: a value fixed in its node, or a variable of its tree ("$Name").
template <class T> class Bound {
public:
    Bound() = default;
    Bound(T fixed) : m_Fixed(std::move(fixed)) {}
    Bound(Blackboard& variables, std::string name) : m_Variables(&variables), m_Name(std::move(name)) {}

    const std::string& Variable() const { return m_Name; }     // empty when it isn't one
    bool Empty() const { return m_Name.empty() && !m_Fixed; }  // the node says nothing
    T Get() const {
        if (!m_Name.empty()) return m_Variables ? m_Variables->Get<T>(m_Name) : T();
        return m_Fixed.value_or(T());
    }
    void Set(T value) {  // an empty one forgets it
        if (!m_Name.empty()) {
            if (m_Variables) m_Variables->Set(m_Name, std::move(value));
        } else if (m_Fixed) {
            m_Fixed = std::move(value);
        }
    }

private:
    DESCRIBED(Bound);

    Ref<Blackboard> m_Variables;
    std::string m_Name;
    std::optional<T> m_Fixed;
};

}  // namespace Ashvane::Engine
