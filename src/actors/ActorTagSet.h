#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "actors/ActorTag.h"

namespace Ashvane {

// The tags of one actor. They are counted: a tag is held until it has been removed as often as it was added.
class ActorTagSet {
public:
    static constexpr int TagMaxCount = 32;  // one for each bit

    void AddTag(ActorTag tag);
    void RemoveTag(ActorTag tag);
    bool HasAllTag(ActorTag tag) const { return HasAll(ActorTag(*this), tag); }
    bool HasAnyTag(ActorTag tag) const { return (ActorTag(*this) & tag) != ActorTag::None; }
    void Clear() { m_TagCounter.fill(0); }

    operator ActorTag() const;  // the tags that are held now
    std::string ToString() const;

private:
    std::array<std::uint8_t, TagMaxCount> m_TagCounter{};  // how often each tag is held, 255 at most
};

}  // namespace Ashvane
