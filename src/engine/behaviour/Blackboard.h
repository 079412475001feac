#pragma once

#include <any>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"

namespace Ashvane::Engine {

// The variables of one tree, by name. They hold bools, ints, floats, texts, positions (Vector3), maps from text to
// float, and references to objects and components, as Ref or pointer. A variable that is missing or has another type
// reads as 0, false or nullptr; so does a reference to a pooled object that was returned to its pool.
class Blackboard : public Tracked {
public:
    template <class T> T Get(std::string_view name) const;
    template <class T> void Set(std::string_view name, T value);  // a new name adds a variable
    void Set(std::string_view name, const char* text) { Set(name, std::string(text)); }

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    template <class T> bool Holds(std::string_view name) const {
        const std::any* const value = Find(name);
        return value != nullptr && value->type() == typeid(Stored<T>);
    }
    void TakeOver(const Blackboard& other) { m_Variables = other.m_Variables; }

private:
    struct Variable {
        std::string Name;
        std::any Value;
    };

    template <class T> struct StoredAs {
        using Type = T;
    };
    template <class T> struct StoredAs<Ref<T>> {  // stored untyped, so that a MonsterActor can be read as an Actor
        using Type = Lease<Tracked>;
    };
    template <class T>
        requires std::is_class_v<T>
    struct StoredAs<T*> : StoredAs<Ref<T>> {};
    template <class T> using Stored = typename StoredAs<T>::Type;

    template <class T> static Ref<T> Convert(const Lease<Tracked>& from, Ref<T>*) {
        return dynamic_cast<T*>(from.Get());
    }
    template <class T> static T* Convert(const Lease<Tracked>& from, T**) { return dynamic_cast<T*>(from.Get()); }

    const std::any* Find(std::string_view name) const;
    void Put(std::string_view name, std::any value);

    std::vector<Variable> m_Variables;
};

template <class T> T Blackboard::Get(std::string_view name) const {
    const std::any* const variable = Find(name);
    const auto* const value = std::any_cast<Stored<T>>(variable);
    if (value == nullptr) return T();
    if constexpr (std::is_same_v<Stored<T>, T>) {
        return *value;
    } else {
        return Convert(*value, static_cast<T*>(nullptr));
    }
}

template <class T> void Blackboard::Set(std::string_view name, T value) {
    static_assert(!std::is_same_v<T, double>, "nobody would find it: fractions are floats");
    if constexpr (requires { value.Get(); }) {
        Put(name, Stored<T>(value.Get()));
    } else {
        Put(name, Stored<T>(std::move(value)));
    }
}

}  // namespace Ashvane::Engine
