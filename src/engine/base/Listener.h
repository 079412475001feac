#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/Tracked.h"

namespace Ashvane::Engine {

namespace Detail {

// One object for each bound method or function, which listeners compare, since a linker may merge functions with equal
// code. A patch of the program has objects of its own for methods, so these are compared by name. Functions of two
// sources may have the same name.
struct FunctionName {
    const char* Spelled;  // __PRETTY_FUNCTION__
    std::string Readable() const;
};
template <auto Function> constexpr const char* Spell() { return __PRETTY_FUNCTION__; }
template <auto Function> inline constexpr FunctionName FunctionTag{Spell<Function>()};
template <auto Method> inline constexpr FunctionName MethodTag{Spell<Method>()};

}  // namespace Detail

// A function to call on a receiver. The call is skipped once the receiver was destroyed or went back to its pool.
// Listeners are equal when receiver, run and method are.
template <class... A> class Listener {
public:
    using Thunk = void (*)(void* receiver, A... arguments);

    Listener() = default;
    Listener(Thunk call, void* receiver, IdentityMark mark, const Detail::FunctionName* tag, std::shared_ptr<void> held)
        : m_Call(call), m_Receiver(receiver), m_Mark(mark), m_Tag(tag), m_Held(std::move(held)) {}

    void operator()(A... arguments) const { Call(std::forward<A>(arguments)...); }
    bool Call(A... arguments) const {  // false when it wasn't called: the listener is empty or its receiver is gone
        if (m_Call == nullptr || Gone()) return false;
        m_Call(m_Receiver, std::forward<A>(arguments)...);
        return true;
    }
    bool Gone() const { return m_Mark.Slot != nullptr && !m_Mark.SameRun(); }  // an empty listener is never gone
    explicit operator bool() const { return m_Call != nullptr; }
    const IdentityMark& Receiver() const { return m_Mark; }                                // empty for free functions
    std::string Name() const { return m_Tag != nullptr ? m_Tag->Readable() : "closure"; }  // "Actor::OnHurt"
    bool operator==(const Listener& other) const {
        return m_Receiver == other.m_Receiver && m_Mark == other.m_Mark &&
               (m_Tag == other.m_Tag || (m_Receiver != nullptr && SameName(other)));
    }

private:
    bool SameName(const Listener& other) const {
        return m_Tag != nullptr && other.m_Tag != nullptr && std::string_view(m_Tag->Spelled) == other.m_Tag->Spelled;
    }

    Thunk m_Call = nullptr;
    void* m_Receiver = nullptr;
    IdentityMark m_Mark;                          // empty for free functions
    const Detail::FunctionName* m_Tag = nullptr;  // none for closures, whose receiver is their own
    std::shared_ptr<void> m_Held;                 // the receiver or the closure, when the listener keeps it alive
};

namespace Detail {

template <auto Method, class C, class... A> Listener<A...> BindTo(C* receiver, std::shared_ptr<void> held) {
    static_assert(std::is_base_of_v<Tracked, C>, "a receiver derives from Tracked");
    const auto call = [](void* target, A... arguments) {
        (static_cast<C*>(target)->*Method)(std::forward<A>(arguments)...);
    };
    return Listener<A...>(call, receiver, receiver->Mark(), &MethodTag<Method>, std::move(held));
}

template <auto Method, class T> struct Binder;
template <auto Method, class R, class C, class... A> struct Binder<Method, R (C::*)(A...)> {
    static auto To(C& receiver, std::shared_ptr<void> held) {
        return BindTo<Method, C, A...>(&receiver, std::move(held));
    }
};
template <auto Method, class R, class C, class... A>
struct Binder<Method, R (C::*)(A...) const> : Binder<Method, R (C::*)(A...)> {};
template <auto Method, class R, class C, class... A>
struct Binder<Method, R (C::*)(A...) noexcept> : Binder<Method, R (C::*)(A...)> {};
template <auto Method, class R, class C, class... A>
struct Binder<Method, R (C::*)(A...) const noexcept> : Binder<Method, R (C::*)(A...)> {};
template <auto Function, class R, class... A> struct Binder<Function, R (*)(A...)> {
    static Listener<A...> Free() {
        const auto call = [](void*, A... arguments) { Function(std::forward<A>(arguments)...); };
        return Listener<A...>(call, nullptr, {}, &FunctionTag<Function>, nullptr);
    }
};
template <auto Function, class R, class... A>
struct Binder<Function, R (*)(A...) noexcept> : Binder<Function, R (*)(A...)> {};

template <class F, class R, class... A>
Listener<A...> BindClosure(R (F::*)(A...) const, const IdentityMark& owner, F closure) {
    auto held = std::make_shared<F>(std::move(closure));
    void* const target = held.get();
    const auto call = [](void* stored, A... arguments) { (*static_cast<F*>(stored))(std::forward<A>(arguments)...); };
    return Listener<A...>(call, target, owner, nullptr, std::move(held));
}

}  // namespace Detail

// A listener that takes the method's arguments. It doesn't keep its receiver alive.
template <auto Method, class C>
    requires std::is_member_function_pointer_v<decltype(Method)>
auto Bind(C& receiver) {
    return Detail::Binder<Method, decltype(Method)>::To(receiver, nullptr);
}

// The same, but the listener shares ownership of the receiver: for objects that only their listeners keep alive.
template <auto Method, class C> auto Bind(std::shared_ptr<C> receiver) {
    C& target = *receiver;
    return Detail::Binder<Method, decltype(Method)>::To(target, std::move(receiver));
}

// A free function.
template <auto Function> auto Bind() { return Detail::Binder<Function, decltype(Function)>::Free(); }

// Takes the closure's own arguments, and calls it only while `owner` exists. Such a listener equals only its own
// copies.
template <class F> auto BindClosure(const IdentityMark& owner, F closure) {
    return Detail::BindClosure(&F::operator(), owner, std::move(closure));
}
template <class F> auto BindClosure(const Tracked& owner, F closure) {
    return BindClosure(owner.Mark(), std::move(closure));
}

}  // namespace Ashvane::Engine
