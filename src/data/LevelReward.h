#pragma once

#include "data/Fwd.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// The reward that a room gives or announces. There is none when RewardProp is nullptr.
struct LevelReward {
    const Tables::Prop* RewardProp = nullptr;
    int SecondaryID = 0;  // id of the Flagstone, for props of that type

    bool IsValid() const { return RewardProp != nullptr; }
    bool operator==(const LevelReward&) const = default;
};

// A reward that lies in a room.
struct DropReward {
    LevelReward Reward;
    Engine::Vector3 DropPosition;
};

}  // namespace Ashvane
