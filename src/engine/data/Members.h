#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

#include "engine/data/Describe.h"
#include "engine/data/Enums.h"
#include "engine/data/Form.h"

namespace Ashvane::Engine {

// How described classes and enums are read and written. The parts that don't depend on the type are in the source.

struct MemberToRead {
    std::string_view Name;
    void* Member = nullptr;
    void (*Read)(const Json& from, void* member, Faults& faults, Fit fit) = nullptr;
};
struct MemberToWrite {
    std::string_view Name;
    const void* Member = nullptr;
    Json (*Write)(const void* member, bool withNulls) = nullptr;
    bool IsOptional = false;
};
template <class T> constexpr bool IsOptionalMember = false;
template <class T> constexpr bool IsOptionalMember<std::optional<T>> = true;

// `kind`: the entry also has a "kind" member.
void ReadMembers(const Json& from, std::span<const MemberToRead> members, Faults& faults, Fit fit, bool kind = false);
// `kind`: the entry gets a "kind" member, and an optional member without a value is left out, as in authored files.
Json WriteMembers(std::span<const MemberToWrite> members, bool withNulls, std::string_view kind = {});

template <class T> constexpr std::size_t CountMembers() {
    std::size_t count = 0;
    ForEachMember<T>([&](std::string_view, auto) { ++count; });
    return count;
}

template <class T> auto MembersToRead(T& object) {
    std::array<MemberToRead, CountMembers<T>()> list;
    [[maybe_unused]] std::size_t next = 0;
    ForEachMember<T>([&]<class C, class M>(std::string_view name, M C::* member) {
        list[next++] = {name, &(object.*member), [](const Json& from, void* into, Faults& faults, Fit fit) {
                            Engine::Read(from, *static_cast<M*>(into), faults, fit);
                        }};
    });
    return list;
}

template <class T> auto MembersToWrite(const T& object) {
    std::array<MemberToWrite, CountMembers<T>()> list;
    [[maybe_unused]] std::size_t next = 0;
    ForEachMember<T>([&]<class C, class M>(std::string_view name, M C::* member) {
        const auto write = [](const void* from, bool withNulls) {
            return Engine::Write(*static_cast<const M*>(from), withNulls);
        };
        list[next++] = {name, &(object.*member), write, IsOptionalMember<M>};
    });
    return list;
}

struct EnumEntry {
    std::string_view Name;
    std::int64_t Value = 0;
};
std::optional<std::int64_t> ReadEnum(const Json& from, std::span<const EnumEntry> names, bool flags, Faults& faults,
                                     Fit fit);

template <IsDescribedEnum E> struct Form<E> {  // by name, flags as a list of names; numbers are accepted too
    static void Read(const Json& from, E& into, Faults& faults, Fit fit) {
        static constexpr auto Names = [] {
            std::array<EnumEntry, EnumDescription<E>::Values.size()> names;
            for (std::size_t i = 0; i < names.size(); ++i)
                names[i] = {EnumDescription<E>::Values[i].first, std::int64_t(EnumDescription<E>::Values[i].second)};
            return names;
        }();
        const auto number = ReadEnum(from, Names, EnumDescription<E>::IsFlags, faults, fit);
        if (!number) return;
        if (std::int64_t(static_cast<E>(*number)) == *number) {
            into = static_cast<E>(*number);
        } else {
            faults.Add(from, "the number is too large");
        }
    }
    static Json Write(const E& from) { return static_cast<std::underlying_type_t<E>>(from); }
};

template <IsDescribed T> struct Form<T> {
    static void Read(const Json& from, T& into, Faults& faults, Fit fit) {
        if (from.IsNull() && fit != Fit::Merge) {
            if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>) into = T();
        } else {
            ReadMembers(from, MembersToRead(into), faults, fit);
        }
    }
    static Json Write(const T& from, bool withNulls) { return WriteMembers(MembersToWrite(from), withNulls); }
};

}  // namespace Ashvane::Engine
