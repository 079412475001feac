#pragma once

#include "engine/data/Copy.h"
#include "engine/data/Form.h"

namespace Ashvane::Engine {

// A reference that content may leave out. Other references of components are used without asking whether they are set,
// so the check of the content reports those that are missing.
template <class T> class OptionalRef : public Ref<T> {
public:
    using Ref<T>::Ref;
    OptionalRef(const Ref<T>& other) : Ref<T>(other) {}
};

// None is written as an empty text.
template <class T> struct Form<OptionalRef<T>> {
    static void Read(const Json& from, OptionalRef<T>& into, Faults& faults, Fit fit) {
        Form<Ref<T>>::Read(from == Json("") ? Json() : from, into, faults, fit);
    }
    static Json Write(const OptionalRef<T>& from) { return from ? Form<Ref<T>>::Write(from) : Json(""); }
};

template <class T> struct Detail::CopyParts<OptionalRef<T>> : Detail::CopyParts<Ref<T>> {};

}  // namespace Ashvane::Engine
