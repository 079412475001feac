#pragma once

#include <type_traits>

#include "engine/behaviour/Bound.h"
#include "engine/data/Read.h"

// Reading and copying of task parameters. Include it where tasks are described.

namespace Ashvane::Engine {

// Gives nullptr and a fault when the tree has no such variable.
Blackboard* FindVariable(const Json& name, bool (*fits)(const Blackboard&, std::string_view name), Faults& faults);

template <class T> struct Description<Bound<T>> {  // the copy of a tree has variables of its own
    using Bases = Types<>;
    static constexpr auto Members() {
        using Self = Bound<T>;
        return std::make_tuple(Member{"Variables", &Self::m_Variables}, Member{"Name", &Self::m_Name},
                               Member{"Fixed", &Self::m_Fixed});
    }
};

template <class T> struct Form<Bound<T>> {
    // References to components can't be authored as constants, only as variables.
    static constexpr bool OnlyVariables = std::is_pointer_v<T> || requires(T value) { value.Id(); };

    static void Read(const Json& from, Bound<T>& into, Faults& faults, Fit fit) {
        into = Bound<T>();
        if (from.IsNull()) return;
        if (from.IsText() && from.ValueText().starts_with('$')) {
            const auto fits = [](const Blackboard& variables, std::string_view name) {
                return variables.Holds<T>(name);
            };
            if (Blackboard* variables = FindVariable(from, fits, faults)) {
                into = Bound<T>(*variables, from.ValueText().substr(1));
            }
        } else if constexpr (OnlyVariables) {
            faults.Add(from, "only a variable can hold this: \"$Name\"");
        } else {
            T fixed{};
            Engine::Read(from, fixed, faults, fit);
            into = Bound<T>(std::move(fixed));
        }
    }
    static Json Write(const Bound<T>& from) {
        if (!from.Variable().empty()) return Json("$" + from.Variable());
        if constexpr (!OnlyVariables) {
            if (!from.Empty()) return Engine::Write(from.Get());
        }
        return {};
    }
};

}  // namespace Ashvane::Engine
