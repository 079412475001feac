/*
 * Copies values deeply and redirects references within the copied objects. For each type it is
 * settled at compile time whether assignment will do or the parts must be copied one by one; the
 * latter calls Copy again for each part. References are looked up by instance id, so `copies` must
 * hold all pairs before the first member is copied. A reference whose target has no entry keeps
 * pointing to the original.
 */
#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/data/Copies.h"
#include "engine/data/Describe.h"

namespace Ashvane::Engine {

template <class Base> class Kinds;

// Deep copy. References to originals in `copies` refer to their copies afterwards. Of a class with virtual functions
// only the described members are copied; plain values are assigned.
template <class T> void Copy(const T& from, T& into, const Copies& copies);

namespace Detail {

template <class T> struct CopyParts {  // which types a container holds, and whether it is a reference or an owner
    using Held = Types<>;
    static constexpr bool Links = false;
};
template <class T> struct CopyParts<Ref<T>> {
    using Held = Types<>;
    static constexpr bool Links = true;
};
template <class T> struct CopyParts<Lease<T>> : CopyParts<Ref<T>> {};
// An owner needs care whatever it holds, so T isn't examined, and it may well be the class that
// contains the pointer.
template <class T> struct CopyParts<std::unique_ptr<T>> : CopyParts<Ref<T>> {};
template <class T> struct CopyParts<std::vector<T>> {
    using Held = Types<T>;
    static constexpr bool Links = false;
};
template <class T, std::size_t N> struct CopyParts<std::array<T, N>> : CopyParts<std::vector<T>> {};
template <class T> struct CopyParts<std::optional<T>> : CopyParts<std::vector<T>> {};
// Maps: only the values are examined, since keys are taken over unchanged.
template <class T>
    requires requires { typename T::mapped_type; }
struct CopyParts<T> : CopyParts<std::vector<typename T::mapped_type>> {};

// Whether plain assignment isn't enough: T holds references, owned objects or polymorphic values. Outer: enclosing
// types, which end the recursion of types that contain themselves.
template <class T, class... Outer> constexpr bool NeedsCare() {
    if constexpr ((std::is_same_v<T, Outer> || ...)) {
        // Adds nothing to the answer, as the enclosing call for the same type looks at all its
        // members anyway. For a node with a vector of nodes and a Ref, the vector gives false and
        // the Ref true, so the node needs care.
        return false;
    } else if constexpr (IsDescribed<T>) {
        // Assigning a polymorphic object would overwrite members that aren't described, too.
        bool needs = std::is_polymorphic_v<T>;
        ForEachMember<T>([&]<class C, class M>(std::string_view, M C::*) { needs |= NeedsCare<M, T, Outer...>(); });
        return needs;
    } else if constexpr (!std::is_copy_assignable_v<T>) {
        return true;
    } else {
        // The contents must be examined as well: std::vector<std::unique_ptr<T>> counts as
        // copy-assignable, though assigning it doesn't compile.
        return CopyParts<T>::Links || []<class... H>(Types<H...>) {
            return (NeedsCare<H, T, Outer...>() || ...);
        }(typename CopyParts<T>::Held());
    }
}

// Get() serves only to name the target's type and isn't called; the look-up needs just the id.
template <class T> void CopyLink(const T& from, T& into, const Copies& copies) {
    using Target = std::remove_pointer_t<decltype(from.Get())>;
    Tracked* const copy = copies.Find(from.Id());
    if (copy == nullptr) {
        into = from;
    } else if constexpr (std::is_base_of_v<Tracked, Target>) {
        into = static_cast<Target*>(copy);  // safe: the copy has the class of the original
    } else {
        // Target doesn't derive from Tracked, for example an interface that the object's class
        // also implements. Only the run-time type leads from one to the other.
        into = dynamic_cast<Target*>(copy);
    }
}

template <class T> void CopyWithCare(const Ref<T>& from, Ref<T>& into, const Copies& copies) {
    CopyLink(from, into, copies);
}
template <class T> void CopyWithCare(const Lease<T>& from, Lease<T>& into, const Copies& copies) {
    CopyLink(from, into, copies);
}
template <class T> void CopyWithCare(const std::unique_ptr<T>& from, std::unique_ptr<T>& into, const Copies& copies) {
    if (from == nullptr) {
        into.reset();
    } else if constexpr (std::is_polymorphic_v<T>) {
        // The object may be of a class derived from T, so make_unique<T> could create the wrong
        // one.
        into = Kinds<T>::Copy(*from, copies);
    } else {
        into = std::make_unique<T>();
        Engine::Copy(*from, *into, copies);
    }
}
template <class T> void CopyWithCare(const std::vector<T>& from, std::vector<T>& into, const Copies& copies) {
    // Emptied first, so that the elements start as new ones; reused ones would keep old values in
    // members that aren't described. `from` and `into` must therefore be different objects.
    into.clear();
    into.resize(from.size());
    for (std::size_t i = 0; i < from.size(); ++i) Engine::Copy(from[i], into[i], copies);
}
template <class T, std::size_t N>
void CopyWithCare(const std::array<T, N>& from, std::array<T, N>& into, const Copies& copies) {
    for (std::size_t i = 0; i < N; ++i) Engine::Copy(from[i], into[i], copies);
}
template <class T> void CopyWithCare(const std::optional<T>& from, std::optional<T>& into, const Copies& copies) {
    into.reset();
    if (from) Engine::Copy(*from, into.emplace(), copies);
}
template <class M>
    requires requires { typename M::mapped_type; }
void CopyWithCare(const M& from, M& into, const Copies& copies) {
    into.clear();
    // into[key] creates a default value, which the copy then fills.
    for (const auto& [key, value] : from) Engine::Copy(value, into[key], copies);
}
// Members of `into` that aren't described keep their values.
template <IsDescribed T> void CopyWithCare(const T& from, T& into, const Copies& copies) {
    ForEachMember<T>([&](std::string_view, auto member) { Engine::Copy(from.*member, into.*member, copies); });
}

}  // namespace Detail

template <class T> void Copy(const T& from, T& into, const Copies& copies) {
    // A vector of int is assigned at once, a vector of Ref goes element by element.
    if constexpr (Detail::NeedsCare<T>()) {
        Detail::CopyWithCare(from, into, copies);
    } else {
        into = from;
    }
}

}  // namespace Ashvane::Engine
