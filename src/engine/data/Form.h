#pragma once

#include <typeinfo>
#include <utility>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

// How strictly data must match the class that is read.
enum class Fit {
    Content,  // authored: unknown and repeated names are faults
    Record,   // documents from servers: the case of names doesn't matter, unknown names are ignored
    Merge,    // a Record read over existing values: null changes nothing, maps are set by key, lists are appended to
};

[[noreturn]] void ThrowOnlyRead(const std::type_info& type);

// How a type is read and written. A type defines it in one of these ways; the first that exists is used:
//     static T T::FromJson(const Json&, Faults&)       and Json ToJson() const, when it is written too
//     template <> struct Form<T>                       with static void Read(const Json&, T&, Faults&, Fit)
//                                                      and static Json Write(const T&)
//     DESCRIBE, DESCRIBE_ENUM, DESCRIBE_FLAGS          mostly in a header of their own
template <class T> struct Form;  // undefined? Include the header that describes T, such as DescribeScene.h

// Reads `from` into `into` and collects all faults. A member that is missing in the data keeps its value; null makes it
// empty.
template <class T> void Read(const Json& from, T& into, Faults& faults, Fit fit = Fit::Content) {
    if constexpr (requires { T::FromJson(from, faults); }) {
        into = T::FromJson(from, faults);
    } else {
        Form<T>::Read(from, into, faults, fit);
    }
}

// Writes members in the order of the description, enums as numbers. `withNulls` false leaves out empty members.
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
