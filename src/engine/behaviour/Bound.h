#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/behaviour/Blackboard.h"
#include "engine/data/Describe.h"

namespace Ashvane::Engine {

// A task's parameter: a constant, or a variable of its tree ("$Name").
template <class T> class Bound {
public:
    Bound() = default;
    Bound(T fixed) : m_Fixed(std::move(fixed)) {}
    Bound(Blackboard& variables, std::string name) : m_Variables(&variables), m_Name(std::move(name)) {}

    const std::string& Variable() const { return m_Name; }     // "" when it isn't a variable
    bool Empty() const { return m_Name.empty() && !m_Fixed; }  // neither a constant nor a variable was authored
    T Get() const {
        if (!m_Name.empty()) return m_Variables ? m_Variables->Get<T>(m_Name) : T();
        return m_Fixed.value_or(T());
    }
    void Set(T value) {  // does nothing when Empty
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
