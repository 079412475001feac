/*
 * Translates containers between C++ and JSON. Each specialization of Form deals only with the
 * shape of its container and hands the contents to Engine::Read or Engine::Write, so containers
 * can be nested freely. `fit` and `withNulls` are passed down unchanged. Faults are collected in
 * `faults`, and reading goes on with the next entry. With Fit::Merge, lists and maps keep what
 * they held before.
 */
#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/data/Enums.h"
#include "engine/data/Form.h"

namespace Ashvane::Engine {

// A declaration is enough here, but the definition must be known where an owner of a polymorphic
// class is read or written.
template <class Base> class Kinds;

// How lists, maps, optional values and owned objects are read and written.

bool ExpectObject(const Json& from, Faults& faults);  // false and no fault for null, which reads as an empty object
bool ExpectList(const Json& from, Faults& faults);    // the same
bool ExpectList(const Json& from, std::size_t size, Faults& faults);

template <class T> struct Form<std::optional<T>> {
    static void Read(const Json& from, std::optional<T>& into, Faults& faults, Fit fit) {
        if (from.IsNull()) {
            into.reset();
        } else {
            // A value that is already there is read into, not replaced, so whatever the reading
            // leaves alone survives.
            if (!into) into.emplace();
            Engine::Read(from, *into, faults, fit);
        }
    }
    static Json Write(const std::optional<T>& from, bool withNulls) {
        return from ? Engine::Write(*from, withNulls) : Json();
    }
};

template <class T> struct Form<std::unique_ptr<T>> {  // when T has kinds, the entry's "kind" chooses the class
    static void Read(const Json& from, std::unique_ptr<T>& into, Faults& faults, Fit fit) {
        if (from.IsNull()) {
            into.reset();
        } else if constexpr (std::is_polymorphic_v<T>) {
            // Made anew even when merging, because the entry may choose another class than the
            // present object has. Nothing of the old object is handed to Make.
            into = Kinds<T>::Make(from, faults, fit);
        } else {
            if (!into) into = std::make_unique<T>();
            Engine::Read(from, *into, faults, fit);
        }
    }
    static Json Write(const std::unique_ptr<T>& from, bool withNulls) {
        if (from == nullptr) return {};
        if constexpr (std::is_polymorphic_v<T>) {
            return Kinds<T>::Write(*from, withNulls);
        } else {
            return Engine::Write(*from, withNulls);
        }
    }
};

template <class T> struct Form<std::vector<T>> {
    static void Read(const Json& from, std::vector<T>& into, Faults& faults, Fit fit) {
        // Merging appends: a list of 1 and 2 merged with [3] holds 1, 2 and 3. Otherwise the list
        // is emptied before the check, so null or a wrong value leaves it empty.
        if (fit != Fit::Merge) into.clear();
        if (!ExpectList(from, faults)) return;
        for (const Json& item : from.Items()) {
            T element{};
            Engine::Read(item, element, faults, fit);
            // True for smart pointers, which can be compared with nullptr and reset. Entries that
            // are null in the JSON are dropped this way as well.
            if constexpr (requires {
                              element == nullptr;
                              element.reset();
                          }) {
                if (element == nullptr) continue;  // a faulty entry is left out, so that the list holds no nullptr
            }
            into.push_back(std::move(element));
        }
    }
    static Json Write(const std::vector<T>& from, bool withNulls) {
        std::vector<Json> items;
        items.reserve(from.size());
        for (const auto& element : from) items.push_back(Engine::Write<T>(element, withNulls));
        return Json::Array(std::move(items));
    }
};

template <class T, std::size_t N> struct Form<std::array<T, N>> {
    static void Read(const Json& from, std::array<T, N>& into, Faults& faults, Fit fit) {
        // With a wrong length no element is touched. Otherwise the elements are read in place, on
        // top of their old values.
        if (!ExpectList(from, N, faults)) return;
        for (std::size_t i = 0; i < N; ++i) Engine::Read(from.At(i), into[i], faults, fit);
    }
    static Json Write(const std::array<T, N>& from, bool withNulls) {
        std::vector<Json> items;
        items.reserve(N);
        for (const T& element : from) items.push_back(Engine::Write(element, withNulls));
        return Json::Array(std::move(items));
    }
};

// Fits std::map and std::unordered_map. Sets have no mapped type, and a multimap has no
// operator[].
template <class M>
concept IsMap = requires(M map, typename M::key_type key) {
    { map[key] } -> std::same_as<typename M::mapped_type&>;
};

template <IsMap M> struct Form<M> {  // an object; its keys are text, whole numbers or names of an enum
    using Key = typename M::key_type;

    static void Read(const Json& from, M& into, Faults& faults, Fit fit) {
        if (fit != Fit::Merge) into.clear();
        if (!ExpectObject(from, faults)) return;
        for (const Json::Member& member : from.Members()) {
            // Recorded only for Fit::Content, and the entry is still read.
            if (fit == Fit::Content && member.Value.Repeated()) faults.Add(member.Value, "stands there more than once");
            Key key{};
            // The value starts out fresh and replaces the old one as a whole, even when merging:
            // {1: a, 2: b} merged with {"2": c} gives {1: a, 2: c}, and nothing of b is left in c.
            typename M::mapped_type value{};
            // A bad key costs only its own entry; the others are still read.
            if (!ReadKey(member, key, faults)) continue;
            Engine::Read(member.Value, value, faults, fit);
            into[key] = std::move(value);
        }
    }
    // Members come in the map's own order, so a hash map gives no dependable order.
    static Json Write(const M& from, bool withNulls) {
        std::vector<Json::Member> members;
        members.reserve(from.size());
        for (const auto& [key, value] : from) members.push_back({KeyText(key), Engine::Write(value, withNulls)});
        return Json::Object(std::move(members));
    }

private:
    // Returns false, with a fault, when the name can't be turned into a key. The fault is attached
    // to the member's value.
    static bool ReadKey(const Json::Member& member, Key& into, Faults& faults) {
        if constexpr (std::is_same_v<Key, std::string>) {
            into = member.Name;
            return true;
        } else {
            const std::optional<Key> key = [&] {
                if constexpr (std::is_enum_v<Key>) {
                    return EnumValue<Key>(member.Name);
                } else {
                    return WholeNumber<Key>(member.Name);
                }
            }();
            if (key) into = *key;
            if (!key) faults.Add(member.Value, "the name isn't a valid key");
            return key.has_value();
        }
    }
    // The counterpart of ReadKey: both must tell the same three sorts of key apart, or written
    // maps can't be read back.
    static std::string KeyText(const Key& key) {
        if constexpr (std::is_same_v<Key, std::string>) {
            return key;
        } else if constexpr (std::is_enum_v<Key>) {
            return EnumName(key);
        } else {
            return std::to_string(key);
        }
    }
};

}  // namespace Ashvane::Engine
