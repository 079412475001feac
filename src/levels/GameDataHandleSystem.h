#pragma once

#include "core/systems/SystemBase.h"
#include "levels/GamePlayDataHandler.h"

namespace Ashvane {

// Keeps the rules of the run: rooms, waves, rewards.
class GameDataHandleSystem : public SystemBase {
public:
    const GamePlayDataHandler GamePlay;
};

}  // namespace Ashvane
