#pragma once

#include "levels/objects/RewardObject.h"

namespace Ashvane {

// A hammer that changes one of the hero's own abilities.
class RemouldHammer : public RewardObject {
public:
    void InvokeInteractiveEvent() override;
};

}  // namespace Ashvane
