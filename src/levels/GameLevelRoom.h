#pragma once

#include <set>
#include <vector>

#include "data/rows/LevelRoom.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "levels/Fwd.h"
#include "levels/RoomStartPoint.h"

namespace Ashvane {

// Leads the fight of the room that the hero is in.
class GameLevelRoom : public Engine::Component {
public:
    const Tables::LevelRoom* LevelData = nullptr;
    Engine::Ref<RoomStartPoint> StartPoint;  // through which the hero comes in; none: it isn't known
    std::vector<Engine::Ref<GameLevelEntrance>> FollowUpLevelEntrances;  // the ways out
    std::set<int> NoDramaMonsters;                                       // whose first appearance has been dealt with
    int MonsterDramaRemainTime = 0;                                      // how many of them may still say something

    void InitData(const Tables::LevelRoom& room, Tables::EntranceDir entranceDir);  // on its "@Gameplay" object
    void OnPlayerLoadIntoRoom();

    bool IsInBattleStatus() const { return false; }
    int DifficultyCount() const { return 0; }  // for records: the score of its waves, or the row that fixes them
    void SendDataWhenPlayerDie() {}
    void SendDataWhenFailed() {}
};

}  // namespace Ashvane
