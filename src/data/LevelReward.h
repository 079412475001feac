#pragma once

#include "data/Fwd.h"

namespace Ashvane {

// The reward that a room gives or announces. There is none when RewardProp is nullptr.
struct LevelReward {
    const Tables::Prop* RewardProp = nullptr;
    int SecondaryID = 0;  // id of the Flagstone, for props of that type

    bool IsValid() const { return RewardProp != nullptr; }
    bool operator==(const LevelReward&) const = default;
};

}  // namespace Ashvane
