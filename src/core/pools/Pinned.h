#pragma once

#include <type_traits>

#include "engine/base/Ref.h"

namespace Ashvane {

// A reference that keeps a pooled object from returning to its pool: the object's `Pin` and `Unpin` count the
// references. Reads as nullptr once the object is destroyed.
template <class T> class Pinned {
public:
    Pinned() = default;
    Pinned(std::nullptr_t) {}
    Pinned(T* thing) : m_Thing(thing) { Pin(); }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Pinned(const Pinned<U>& other) : Pinned(other.Get()) {}
    Pinned(const Pinned& other) : m_Thing(other.m_Thing) { Pin(); }
    Pinned(Pinned&& other) noexcept { std::swap(m_Thing, other.m_Thing); }
    Pinned& operator=(Pinned other) noexcept {
        std::swap(m_Thing, other.m_Thing);
        return *this;
    }
    ~Pinned() {
        if (T* const thing = Get()) thing->Unpin();
    }

    T* Get() const { return m_Thing.Get(); }
    T* operator->() const { return m_Thing.operator->(); }
    T& operator*() const { return *m_Thing; }
    explicit operator bool() const { return Get() != nullptr; }

private:
    void Pin() {
        if (T* const thing = Get()) thing->Pin();
    }

    Engine::Lease<T> m_Thing;
};

}  // namespace Ashvane
