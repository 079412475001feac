#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "engine/base/PerWorld.h"
#include "engine/data/Copy.h"
#include "engine/data/KindNames.h"
#include "engine/data/Read.h"

namespace Ashvane::Engine {

// The classes that an entry with a "kind" may be. Each folder adds its own in one function, once per world; for folders
// of the game, the build makes it from the lines `CONTENT_KIND`.
template <class Base> class Kinds {
public:
    struct Entry {
        std::string Name;
        std::unique_ptr<Base> (*Create)();
        // reads the members; "kind" may be among them
        void (*Read)(const Json& from, Base& into, Faults& faults, Fit fit);
        Json (*Write)(const Base& from, bool withNulls);                   // with "kind" in front
        void (*Copy)(const Base& from, Base& into, const Copies& copies);  // both of this kind's own class
        bool (*Describes)(const Base& thing);  // the object is of this kind's class or a derived one
    };

    template <class T> static void Add(std::string_view kind) {
        static_assert(std::is_base_of_v<Base, T>);
        Kinds& kinds = PerWorld<Kinds>();
        if (!kinds.m_Names.Add(kind, typeid(T))) return;
        kinds.m_Entries.push_back({std::string(kind), &CreateAs<T>, &ReadAs<T>, &WriteAs<T>, &CopyAs<T>,
                                   [](const Base& thing) { return dynamic_cast<const T*>(&thing) != nullptr; }});
    }

    static const Entry* Find(std::string_view kind) { return At(PerWorld<Kinds>().m_Names.Find(kind)); }
    static const Entry* Of(const Base& thing) { return At(PerWorld<Kinds>().m_Names.Of(typeid(thing))); }

    // Finds the class by the entry's "kind". An entry without members may be just the kind's name. nullptr and a fault
    // when the kind is unknown.
    static const Entry* Choose(const Json& entry, Faults& faults) {
        return At(PerWorld<Kinds>().m_Names.Choose(entry, faults));
    }

    // Creates the object and reads its members. nullptr and a fault when the kind is unknown.
    static std::unique_ptr<Base> Make(const Json& entry, Faults& faults, Fit fit = Fit::Content) {
        const Entry* const kind = Choose(entry, faults);
        if (kind == nullptr) return nullptr;
        std::unique_ptr<Base> thing = kind->Create();
        kind->Read(entry, *thing, faults, fit);
        return thing;
    }
    static Json Write(const Base& thing, bool withNulls = true) { return Known(thing).Write(thing, withNulls); }
    static std::unique_ptr<Base> Copy(const Base& thing, const Copies& copies) {
        const Entry& entry = Known(thing);
        std::unique_ptr<Base> copy = entry.Create();
        entry.Copy(thing, *copy, copies);
        return copy;
    }

private:
    static const Entry* At(int index) { return index < 0 ? nullptr : &PerWorld<Kinds>().m_Entries[index]; }
    static const Entry& Known(const Base& thing) {
        const Entry* const entry = Of(thing);
        if (entry == nullptr) ThrowNoKind(typeid(thing));
        return *entry;
    }

    template <class T> static std::unique_ptr<Base> CreateAs() { return std::make_unique<T>(); }
    template <class T> static void ReadAs(const Json& from, Base& into, Faults& faults, Fit fit) {
        if constexpr (requires { T::FromJson(from, faults); }) {
            Engine::Read(from, static_cast<T&>(into), faults, fit);
        } else if constexpr (IsDescribed<T>) {
            ReadMembers(from, MembersToRead(static_cast<T&>(into)), faults, fit, true);
        } else {
            ReadMembers(from, {}, faults, fit, true);
        }
    }
    template <class T> static Json WriteAs(const Base& from, bool withNulls) {
        const std::string& kind = Known(from).Name;
        if constexpr (IsDescribed<T>) {
            return WriteMembers(MembersToWrite(static_cast<const T&>(from)), withNulls, kind);
        } else {
            return WriteMembers({}, withNulls, kind);
        }
    }
    template <class T> static void CopyAs(const Base& from, Base& into, const Copies& copies) {
        if constexpr (IsDescribed<T>) Engine::Copy(static_cast<const T&>(from), static_cast<T&>(into), copies);
    }

    KindNames m_Names;
    std::deque<Entry> m_Entries;
};

}  // namespace Ashvane::Engine

// Announces a class that content can name: one line in the source of that class, inside its namespace Ashvane, after
// its DESCRIBE. The build collects these lines for each folder of the game; no other list is kept.
//
//     CONTENT_KIND(BulletMovement, BulletMovement_GoStraight);
#define CONTENT_KIND(Base, Type) CONTENT_KIND_NAMED(Base, Type, #Type)
#define CONTENT_KIND_NAMED(Base, Type, Name) \
    void AddKind_##Type();                   \
    void AddKind_##Type() { ::Ashvane::Engine::Kinds<Base>::Add<Type>(Name); }
