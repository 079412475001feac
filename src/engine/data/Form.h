#pragma once

#include <typeinfo>
#include <utility>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

// How strictly a value is held against what a class expects.
enum class Fit {
    Content,  // authored: unknown and repeated names are faults
    Record,   // documents of others: names in any case, unknown ones ignored
    Merge,    // a record read over what is there: null changes nothing, maps are set by key, lists are appended to
};

[[noreturn]] void ThrowOnlyRead(const std::type_info& type);

// How a type is written down. A type of ours says it in one of these ways, the first one counts:
//     static T T::FromJson(const Json&, Faults&)       and Json ToJson() const, when it is written too
//     template <> struct Form<T>                       with the two functions below
//     DESCRIBE, DESCRIBE_ENUM, DESCRIBE_FLAGS          include the header with the description
template <class T> struct Form;  // static void Read(const Json&, T&, Faults&, Fit); static Json Write(const T&);

// Reads what is there and goes on to find every fault. A missing member keeps its value, null is none.
template <class T> void Read(const Json& from, T& into, Faults& faults, Fit fit = Fit::Content) {
    if constexpr (requires { T::FromJson(from, faults); }) {
        into = T::FromJson(from, faults);
    } else {
        Form<T>::Read(from, into, faults, fit);
    }
}

// Members in the order described, enums as numbers. Without nulls, members that are none are left out.
template <class T> Json Write(const T& from, bool withNulls = true) {
    if constexpr (requires { from.ToJson(); }) {
        return from.ToJson();
    } else if constexpr (requires { Form<T>::Write(from, withNulls); }) {
        return Form<T>::Write(from, withNulls);
    } else if constexpr (requires { T::FromJson(std::declval<const Json&>(), std::declval<Faults&>()); }) {
        ThrowOnlyRead(typeid(T));
    } else {
        return Form<T>::Write(from);
    }
}

}  // namespace Ashvane::Engine
