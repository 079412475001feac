/*
 * Counts how often each bit of a tag is held, so that overlapping tags can be added and removed
 * independently. The conversion to ActorTag rebuilds the flags from the counters above 0.
 */
#include "actors/ActorTagSet.h"

#include "actors/DescribeActorTag.h"
#include "engine/data/Enums.h"

namespace Ashvane {

namespace {

constexpr bool Has(ActorTag tag, int bit) { return (unsigned(tag) >> bit & 1u) != 0; }

}  // namespace

void ActorTagSet::AddTag(ActorTag tag) {
    for (int bit = 0; bit < TagMaxCount; bit++) {
        // Stops at UINT8_MAX, since wrapping to 0 would drop a bit that is still held.
        if (Has(tag, bit) && m_TagCounter[bit] < UINT8_MAX) m_TagCounter[bit]++;
    }
}

void ActorTagSet::RemoveTag(ActorTag tag) {
    for (int bit = 0; bit < TagMaxCount; bit++) {
        if (Has(tag, bit) && m_TagCounter[bit] > 0) m_TagCounter[bit]--;
    }
}

ActorTagSet::operator ActorTag() const {
    unsigned held = 0;
    for (int bit = 0; bit < TagMaxCount; bit++) held |= unsigned(m_TagCounter[bit] > 0) << bit;
    return ActorTag(int(held));
}

std::string ActorTagSet::ToString() const { return Engine::EnumName(ActorTag(*this)); }

}  // namespace Ashvane
