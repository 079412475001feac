#pragma once

#include <cstddef>
#include <functional>
#include <type_traits>

#include "engine/base/Tracked.h"

namespace Ashvane::Engine {

[[noreturn]] void ThrowMissingObject();

namespace Detail {

template <class T> IdentityMark MarkOf(T* thing) {
    if (thing == nullptr) return {};
    if constexpr (std::is_base_of_v<Tracked, T>) {
        return thing->Mark();
    } else {
        // T is an interface; the implementing class derives from Tracked
        return dynamic_cast<const Tracked&>(*thing).Mark();
    }
}

}  // namespace Detail

// A non-owning reference to a tracked object. It reads as nullptr once the object has been destroyed.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : m_Thing(thing) {
        const IdentityMark mark = Detail::MarkOf(thing);
        m_Slot = mark.Slot, m_Id = mark.Id;
    }
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& other) : m_Thing(other.m_Thing), m_Slot(other.m_Slot), m_Id(other.m_Id) {}

    T* Get() const {  // nullptr when never set or destroyed
        return m_Slot != nullptr && m_Slot->Id.load(std::memory_order_relaxed) == m_Id ? m_Thing : nullptr;
    }
    T* operator->() const {  // throws MissingObject when none
        T* thing = Get();
        if (thing == nullptr) ThrowMissingObject();
        return thing;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    int Id() const { return m_Id; }  // also after the object was destroyed

    // References to the same object stay equal after it was destroyed. Compared with nullptr they are then equal too.
    bool operator==(const Ref& other) const { return m_Id == other.m_Id; }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

private:
    template <class U> friend class Ref;

    T* m_Thing = nullptr;
    const Identity* m_Slot = nullptr;
    int m_Id = 0;
};

// A Ref to a pooled object that also reads as nullptr once the object went back to its pool.
template <class T> class Lease {
public:
    Lease() = default;
    Lease(std::nullptr_t) {}
    Lease(T* thing) : m_Thing(thing), m_Mark(Detail::MarkOf(thing)) {}

    T* Get() const { return m_Mark.SameRun() ? m_Thing : nullptr; }
    T* operator->() const {
        T* thing = Get();
        if (thing == nullptr) ThrowMissingObject();
        return thing;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    int Id() const { return m_Mark.Id; }

    bool operator==(const Lease& other) const { return m_Mark == other.m_Mark; }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

private:
    T* m_Thing = nullptr;
    IdentityMark m_Mark;
};

}  // namespace Ashvane::Engine

template <class T> struct std::hash<Ashvane::Engine::Ref<T>> {
    std::size_t operator()(const Ashvane::Engine::Ref<T>& ref) const { return std::hash<int>()(ref.Id()); }
};
