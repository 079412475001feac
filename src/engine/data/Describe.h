#pragma once

#include <array>
#include <string_view>
#include <tuple>
#include <utility>

// Says which members of a class are authored or stored. Everything that walks them starts here: JSON, table rows,
// archive records, copies of objects, look-ups by name.
//
// A description stands at global scope in the source of its class. When other sources need it too, it has a header of
// its own beside the class (DescribeActor.h), which only sources include, since it costs compile time:
//
//     DESCRIBE(Ashvane::Actor, (Ashvane::Engine::Component), m_Configuration, m_SlotPoint);
//     DESCRIBE_ENUM(Ashvane::DamageType, Direct, Blast);
//
// A class with private authored members has DESCRIBED(Actor) in its body.

namespace Ashvane::Engine {

template <class... T> struct Types {};

template <class T> struct Description;      // made by DESCRIBE
template <class E> struct EnumDescription;  // made by DESCRIBE_ENUM and DESCRIBE_FLAGS

// For handwritten descriptions, whose names in the data differ from those in the code: their Members() returns a tuple
// of these.
template <class C, class M> struct Member {
    std::string_view Name;
    M C::* Pointer;
};
template <class C, class M> Member(const char*, M C::*) -> Member<C, M>;

template <class T>
concept IsDescribed = requires { typename Description<T>::Bases; };
template <class E>
concept IsDescribedEnum = requires { EnumDescription<E>::Values; };

// Calls visit(name, member pointer) for every member: those of the bases first, then in the order described.
template <class T, class F> constexpr void ForEachMember(F&& visit) {
    []<class... B>(Types<B...>, F& inner) { (ForEachMember<B>(inner), ...); }(typename Description<T>::Bases(), visit);
    if constexpr (requires { Description<T>::Members(); }) {
        std::apply([&](const auto&... member) { (visit(member.Name, member.Pointer), ...); },
                   Description<T>::Members());
    } else {
        Description<T>::Visit(visit);  // a tuple would take long to compile
    }
}

}  // namespace Ashvane::Engine

#define DESCRIBED(Type) template <class> friend struct ::Ashvane::Engine::Description

#define DESCRIBE(Type, BaseTypes, ...)                                     \
    template <> struct Ashvane::Engine::Description<Type> {                \
        using Self = Type;                                                 \
        using Bases = ::Ashvane::Engine::Types<ASHVANE_UNPACK BaseTypes>;  \
        template <class F> static constexpr void Visit(F& visit) {         \
            __VA_OPT__(ASHVANE_EXPAND(ASHVANE_LIST(MEMBER, __VA_ARGS__));) \
        }                                                                  \
    }

#define DESCRIBE_ENUM(Enum, ...) ASHVANE_DESCRIBE_ENUM(Enum, false, __VA_ARGS__)
#define DESCRIBE_FLAGS(Enum, ...) ASHVANE_DESCRIBE_ENUM(Enum, true, __VA_ARGS__)  // authored as a list of names

// Implementation of the macros above: they repeat over up to 256 arguments.
#define ASHVANE_DESCRIBE_ENUM(Enum, Flags, ...)                                                    \
    template <> struct Ashvane::Engine::EnumDescription<Enum> {                                    \
        using Self = Enum;                                                                         \
        static constexpr bool IsFlags = Flags;                                                     \
        static constexpr std::array Values{ASHVANE_EXPAND(ASHVANE_LIST(ENUMERATOR, __VA_ARGS__))}; \
    }
#define ASHVANE_UNPACK(...) __VA_ARGS__
#define ASHVANE_MEMBER(name) visit(std::string_view(#name), &Self::name)
#define ASHVANE_ENUMERATOR(name) \
    std::pair<std::string_view, Self> { #name, Self::name }
#define ASHVANE_LIST(kind, first, ...) \
    ASHVANE_##kind(first) __VA_OPT__(, ASHVANE_AGAIN ASHVANE_PARENS(kind, __VA_ARGS__))
#define ASHVANE_AGAIN() ASHVANE_LIST
#define ASHVANE_PARENS ()
#define ASHVANE_EXPAND(...) ASHVANE_EXPAND3(ASHVANE_EXPAND3(ASHVANE_EXPAND3(ASHVANE_EXPAND3(__VA_ARGS__))))
#define ASHVANE_EXPAND3(...) ASHVANE_EXPAND2(ASHVANE_EXPAND2(ASHVANE_EXPAND2(ASHVANE_EXPAND2(__VA_ARGS__))))
#define ASHVANE_EXPAND2(...) ASHVANE_EXPAND1(ASHVANE_EXPAND1(ASHVANE_EXPAND1(ASHVANE_EXPAND1(__VA_ARGS__))))
#define ASHVANE_EXPAND1(...) ASHVANE_EXPAND0(ASHVANE_EXPAND0(ASHVANE_EXPAND0(ASHVANE_EXPAND0(__VA_ARGS__))))
#define ASHVANE_EXPAND0(...) __VA_ARGS__
