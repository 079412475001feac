/*
 * Looks a member up by name with a linear search of the list that `Members` builds; the first
 * match wins.
 */
#include "core/reflection/TypeDescription.h"

namespace Ashvane {

bool TypeDescription::Find(MemberKind kind, MemberLookup lookup, std::string_view name,
                           MemberDescription& found) const {
    for (const MemberDescription& member : Members(kind, lookup)) {
        if (member.Name != name) continue;
        found = member;
        return true;
    }
    // On a miss `found` keeps what the caller passed in.
    return false;
}

}  // namespace Ashvane
