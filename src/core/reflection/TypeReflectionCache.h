#pragma once

#include <array>
#include <map>
#include <string_view>

#include "core/reflection/TypeDescription.h"

namespace Ashvane {

// A set of kinds of members.
enum class ECacheFlags { None = 0, Field = 1, Property = 2, Method = 4, All = -1 };

// Caches the members of one class by name. When a whole kind was loaded, the last listed member of each name is used.
class TypeReflectionCache {
public:
    TypeReflectionCache(const TypeDescription& type, MemberLookup lookup, ECacheFlags load);

    const TypeDescription& Type() const { return *m_Type; }
    // Loads all members of these kinds; later lookups don't ask the type description again.
    void Cache(ECacheFlags kinds);
    bool TryGetField(std::string_view name, MemberDescription& found) { return TryGet(MemberKind::Field, name, found); }
    bool TryGetProperty(std::string_view name, MemberDescription& found) {
        return TryGet(MemberKind::Property, name, found);
    }
    bool TryGetMethod(std::string_view name, MemberDescription& found) {
        return TryGet(MemberKind::Method, name, found);
    }
    void Clear();

private:
    static int Bit(MemberKind kind) { return 1 << int(kind); }
    bool TryGet(MemberKind kind, std::string_view name, MemberDescription& found);

    const TypeDescription* m_Type;
    MemberLookup m_BindingFlags;
    int m_CacheFlags = 0;                                                    // the kinds that are completely loaded
    std::array<std::map<std::string_view, MemberDescription>, 3> m_Members;  // by kind
};

// One cache for each class that was asked about.
class ManyTypesReflectionCache {
public:
    explicit ManyTypesReflectionCache(MemberLookup lookup) : m_BindingFlags(lookup) {}

    bool TryGetField(const TypeDescription& type, std::string_view name, MemberDescription& found) {
        return Of(type).TryGetField(name, found);
    }
    bool TryGetProperty(const TypeDescription& type, std::string_view name, MemberDescription& found) {
        return Of(type).TryGetProperty(name, found);
    }
    bool TryGetMethod(const TypeDescription& type, std::string_view name, MemberDescription& found) {
        return Of(type).TryGetMethod(name, found);
    }
    void Clear() { m_CachedTypes.clear(); }

private:
    TypeReflectionCache& Of(const TypeDescription& type) {
        return m_CachedTypes.try_emplace(&type, type, m_BindingFlags, ECacheFlags::None).first->second;
    }

    MemberLookup m_BindingFlags;
    std::map<const TypeDescription*, TypeReflectionCache> m_CachedTypes;
};

}  // namespace Ashvane
