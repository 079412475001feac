#pragma once

#include "levels/objects/RewardObject.h"

namespace Ashvane {

// A fruit that raises the level of one of the hero's wishes.
class IntensifyGuava : public RewardObject {
public:
    void InvokeInteractiveEvent() override;
};

}  // namespace Ashvane
