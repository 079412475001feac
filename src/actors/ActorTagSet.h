#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "actors/ActorTag.h"

namespace Ashvane {

// The tags of one actor. Each is held until everybody who has added it has removed it again.
class ActorTagSet {
public:
    static constexpr int TagMaxCount = 32;  // one for each bit

    void AddTag(ActorTag tag);
    void RemoveTag(ActorTag tag);
    bool HasAllTag(ActorTag tag) const { return HasAll(ActorTag(*this), tag); }
    bool HasAnyTag(ActorTag tag) const { return (ActorTag(*this) & tag) != ActorTag::None; }
    void Clear() { m_TagCounter.fill(0); }

    operator ActorTag() const;  // what is held now
    std::string ToString() const;

private:
    std::array<std::uint8_t, TagMaxCount> m_TagCounter{};  // those who hold it, 255 at most
};

}  // namespace Ashvane
