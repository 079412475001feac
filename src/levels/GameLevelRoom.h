#pragma once

#include <set>

#include "data/rows/LevelRoom.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Leads the fight of the room that the hero is in.
class GameLevelRoom : public Engine::Component {
public:
    const Tables::LevelRoom* LevelData = nullptr;
    std::set<int> NoDramaMonsters;   // whose first appearance has been dealt with
    int MonsterDramaRemainTime = 0;  // how many of them may still say something

    void SendDataWhenPlayerDie() {}
    void SendDataWhenFailed() {}
};

}  // namespace Ashvane
