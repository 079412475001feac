#pragma once

#include <any>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Error.h"
#include "engine/data/Describe.h"

namespace Ashvane {

enum class MemberKind { Field, Property, Method };

// A member of a class: its name and the pointer to it.
struct MemberDescription {
    std::string_view Name;
    std::any Pointer;

    // P is a member pointer such as `float Actor::*`. nullptr when the member has another type.
    template <class P> const P* As() const { return std::any_cast<P>(&Pointer); }
};

enum class MemberLookup {
    All,           // members of the base classes come first
    DeclaredOnly,  // without the bases
};

// Lists the methods and properties of a class that shall be found at run time:
//     template <> struct ListedMembers<Actor> {
//         static std::vector<MemberDescription> Of(MemberKind kind);
//     };
template <class T> struct ListedMembers {
    static std::vector<MemberDescription> Of(MemberKind) { return {}; }
};

// The members of a class at run time: its described fields, and those of `ListedMembers`.
class TypeDescription {
public:
    template <class T> static const TypeDescription& Of() {
        static const TypeDescription description(Engine::ReadableName(typeid(T).name()), &Collect<T>);
        return description;
    }

    const std::string& Name() const { return m_Name; }
    std::vector<MemberDescription> Members(MemberKind kind, MemberLookup lookup) const { return m_List(kind, lookup); }
    bool Find(MemberKind kind, MemberLookup lookup, std::string_view name, MemberDescription& found) const;

private:
    using List = std::vector<MemberDescription> (*)(MemberKind, MemberLookup);
    TypeDescription(std::string name, List list) : m_Name(std::move(name)), m_List(list) {}

    template <class T> static std::vector<MemberDescription> Collect(MemberKind kind, MemberLookup lookup) {
        std::vector<MemberDescription> members = ListedMembers<T>::Of(kind);
        if constexpr (Engine::IsDescribed<T>) {
            const auto add = [&]<class C, class M>(std::string_view name, M C::* member) {
                if (lookup == MemberLookup::All || std::is_same_v<C, T>) members.push_back({name, member});
            };
            if (kind == MemberKind::Field) Engine::ForEachMember<T>(add);
        }
        return members;
    }

    std::string m_Name;
    List m_List;
};

}  // namespace Ashvane
