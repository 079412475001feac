#pragma once

#include "data/Fwd.h"

namespace Ashvane {

// What a room gives, or promises to give. None when there is no prop.
struct LevelReward {
    const Tables::Prop* RewardProp = nullptr;
    int SecondaryID = 0;  // the Flagstone, when the prop stands for one

    bool IsValid() const { return RewardProp != nullptr; }
    bool operator==(const LevelReward&) const = default;
};

}  // namespace Ashvane
