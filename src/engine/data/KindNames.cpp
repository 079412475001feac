/*
 * Maps kind names to indices and classes to the same indices, so that data can name the class it
 * stands for and an object can be written with its kind. An index is a position in m_Types, which
 * only grows, so indices stay valid as kinds are added. Lookups give -1 when nothing matches, and
 * Choose also reports that as a fault.
 */
#include "engine/data/KindNames.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

void ThrowNoKind(const std::type_info& type) {
    throw Error(fmt::format("{} was added to no list of kinds", ReadableName(type.name())));
}

bool KindNames::Add(std::string_view kind, const std::type_info& type) {
    // The size before the push is the index that the new type will get.
    const auto [entry, isNew] = m_ByKind.try_emplace(std::string(kind), int(m_Types.size()));
    if (isNew) {
        m_Types.push_back(&type);
        m_ByType.try_emplace(&type, entry->second);  // when a class has several kinds, it is written as the first
    } else if (*m_Types[entry->second] != type) {
        // Adding the same kind for the same class again is harmless and returns false; a different
        // class throws.
        throw Error(
            fmt::format("\"{}\" is the kind of {} already", kind, ReadableName(m_Types[entry->second]->name())));
    }
    return isNew;
}

int KindNames::Find(std::string_view kind) const {
    const auto found = m_ByKind.find(kind);
    return found != m_ByKind.end() ? found->second : -1;
}

int KindNames::Of(const std::type_info& type) const {
    if (const auto found = m_ByType.find(&type); found != m_ByType.end()) return found->second;
    // A loaded patch has its own type_info object for the same class. It is added to the map once it is found.
    const auto same = std::ranges::find_if(m_Types, [&](const std::type_info* known) { return *known == type; });
    if (same == m_Types.end()) return -1;
    // The search runs from the front, so a class with several kinds gets its first one here too.
    return m_ByType[&type] = int(same - m_Types.begin());
}

int KindNames::Choose(const Json& entry, Faults& faults) const {
    // An entry is either the kind itself, as text, or an object with a "kind" member. For other
    // values the lookup gives null, which the next check reports.
    const Json& name = entry.IsText() ? entry : entry["kind"];
    if (!name.IsText()) {
        faults.Add(entry, "it doesn't say its \"kind\"");
        return -1;
    }
    const std::string kind = name.ValueText();
    const int index = Find(kind);
    if (index < 0) {
        std::vector<std::string_view> kinds;
        kinds.reserve(m_ByKind.size());
        for (const auto& [known, index] : m_ByKind) kinds.push_back(known);
        faults.AddUnknown(name, fmt::format("unknown kind {}", name.Text()), kind, kinds);
    }
    return index;
}

}  // namespace Ashvane::Engine
