/*
 * Connects the profile's containers to the JSON engine, which picks a Form by the type of each
 * member and descends into nested records. Loading bypasses the counting of changes, while
 * clearing goes through the ordinary setters and counts. The StorageRecord methods at the end are
 * templates over the record's description, so a record's source has to describe its members before
 * it instantiates them.
 */
#pragma once

#include <concepts>

#include "engine/base/Text.h"
#include "engine/data/Read.h"
#include "kit/services/profile/StorageList.h"
#include "kit/services/profile/StorageValue.h"

// Reads, writes and clears the members of profile records. Only included by the sources of records.
namespace Ashvane::Engine {

template <class T, bool SaveNow, Halvexkit::Author By> struct Form<Halvexkit::StorageValue<T, SaveNow, By>> {
    static void Read(const Json& from, Halvexkit::StorageValue<T, SaveNow, By>& into, Faults& faults, Fit fit) {
        // Starts from the current value, so whatever the read doesn't touch survives. Load then
        // takes the result in place of an assignment, which would count as a change.
        T value = into.Get();
        Engine::Read(from, value, faults, fit);
        into.Load(std::move(value));
    }
    static Json Write(const Halvexkit::StorageValue<T, SaveNow, By>& from) { return Engine::Write(from.Get()); }
};

template <class K, class V> struct Form<Halvexkit::StorageDictionary<K, V>> {
    static void Read(const Json& from, Halvexkit::StorageDictionary<K, V>& into, Faults& faults, Fit fit) {
        // Reads straight into the map, since Set and Add would report each entry as a change.
        Engine::Read(from, into.Loading(), faults, fit);
    }
    static Json Write(const Halvexkit::StorageDictionary<K, V>& from) { return Engine::Write(from.Entries()); }
};

template <class V> struct Form<Halvexkit::StorageList<V>> {
    static void Read(const Json& from, Halvexkit::StorageList<V>& into, Faults& faults, Fit fit) {
        Engine::Read(from, into.Loading(), faults, fit);
    }
    static Json Write(const Halvexkit::StorageList<V>& from) { return Engine::Write(from.Items()); }
};

// Records, also those inside others, keep the members that this version of the app doesn't know.
template <IsDescribed T>
    requires std::derived_from<T, Halvexkit::StorageRecord<T>>
struct Form<T> {
    static void Read(const Json& from, T& into, Faults& faults, Fit fit) {
        ReadMembers(from, MembersToRead(into), faults, fit);
        // Members outside the description are put aside here instead of being dropped. For a
        // record that describes "coin", a stored "Coin" is known, but "coinBonus" is kept as
        // unknown.
        into.Unknown.Take(from, [](std::string_view name) {
            bool isKnown = false;  // in whatever case, as `ReadMembers` finds them
            // The visit goes through all members without an early end, so a match has to be
            // carried along with the or.
            ForEachMember<T>([&, lower = Utf16::ToLower(name)](std::string_view member, auto) {
                isKnown = isKnown || Utf16::ToLower(member) == lower;
            });
            return isKnown;
        });
    }
    static Json Write(const T& from, bool withNulls) {
        Json written = WriteMembers(MembersToWrite(from), withNulls);
        // Puts the kept members back, so that saving with this version doesn't erase what another
        // version stored.
        from.Unknown.AddTo(written);
        return written;
    }
};

}  // namespace Ashvane::Engine

namespace Halvexkit {

// The more specialized overload wins for single values and assigns the default, such as 0, false
// or an empty text. Dictionaries, lists and nested records take the other one and clear
// themselves.
template <class T, bool SaveNow, Author By> void ClearMember(StorageValue<T, SaveNow, By>& value) { value = T(); }
template <class T> void ClearMember(T& nested) { nested.Clear(); }

template <class T> void StorageRecord<T>::Clear() {
    Engine::ForEachMember<T>([this](std::string_view, auto member) { ClearMember(static_cast<T&>(*this).*member); });
    Unknown.Clear();
}
template <class T> Engine::Json StorageRecord<T>::Written(bool withNulls) const {
    return Engine::Write(static_cast<const T&>(*this), withNulls);
}
template <class T> void StorageRecord<T>::Merge(const Engine::Json& stored, Engine::Faults& faults) {
    Engine::Read(stored, static_cast<T&>(*this), faults, Engine::Fit::Merge);
}

}  // namespace Halvexkit
