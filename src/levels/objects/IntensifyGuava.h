#pragma once

#include "levels/objects/RewardObject.h"

namespace Ashvane {

// A fruit that raises a wish which the hero owns.
class IntensifyGuava : public RewardObject {
public:
    void InvokeInteractiveEvent() override;
};

}  // namespace Ashvane
