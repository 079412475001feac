/*
 * Keeps the members of a class in one map per kind, filled a whole kind at a time or name by name
 * on demand. A bit per kind records which kinds are complete: there a miss is final, while in the
 * others it goes on to the type description.
 */
#include "core/reflection/TypeReflectionCache.h"

namespace Ashvane {

TypeReflectionCache::TypeReflectionCache(const TypeDescription& type, MemberLookup lookup, ECacheFlags load)
    : m_Type(&type), m_BindingFlags(lookup) {
    Cache(load);
}

void TypeReflectionCache::Cache(ECacheFlags kinds) {
    for (const MemberKind kind : {MemberKind::Field, MemberKind::Property, MemberKind::Method}) {
        // `Bit` turns the kind into its flag: Property is kind 1, and 1 << 1 gives 2, which is
        // `ECacheFlags::Property`. Kinds that are already complete aren't listed again.
        if ((int(kinds) & Bit(kind)) == 0 || (m_CacheFlags & Bit(kind)) != 0) continue;
        for (const MemberDescription& member : m_Type->Members(kind, m_BindingFlags)) {
            m_Members[std::size_t(kind)][member.Name] = member;
        }
    }
    m_CacheFlags |= int(kinds);
}

bool TypeReflectionCache::TryGet(MemberKind kind, std::string_view name, MemberDescription& found) {
    auto& members = m_Members[std::size_t(kind)];
    if (const auto known = members.find(name); known != members.end()) {
        found = known->second;
        return true;
    }
    found = {};
    if ((m_CacheFlags & Bit(kind)) != 0 || !m_Type->Find(kind, m_BindingFlags, name, found)) return false;
    // Only hits are stored, so an unknown name is searched again each time while its kind is
    // incomplete.
    members[found.Name] = found;
    return true;
}

void TypeReflectionCache::Clear() {
    m_CacheFlags = 0;
    for (auto& members : m_Members) members.clear();
}

}  // namespace Ashvane
