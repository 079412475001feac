#pragma once

#include <deque>
#include <optional>
#include <string>

#include "data/LevelReward.h"
#include "data/rows/Flagstone.h"
#include "data/rows/LevelRoom.h"
#include "data/rows/Prop.h"
#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// Chooses what the next rooms give, and puts rewards into this one.
class GameLevelRewardGenerator : public Engine::Tracked {
public:
    GameLevelRewardGenerator();  // once the tables are there

    std::optional<Tables::PropCategory> GetRewardPropCategory(int chapterId);  // of the rooms behind all exits
    // Invalid when nothing is left to give. The reward to replace doesn't come again when there is another.
    LevelReward GetRewardRandomlyByCategory(Tables::PropCategory rewardPropCategory, const Tables::LevelRoom& room,
                                            const std::optional<LevelReward>& exceptReward = {});
    static float GetPropRandomWeight(Tables::PropCategory propCategory, Tables::PropType propType);
    void OnHammerDrop();  // a room that gives one is set up

    // Another one than an exit shows now; invalid when there is none.
    LevelReward GetOtherReward(const LevelReward& shown, const Tables::LevelRoom& room);

    // A reward that has no object counts as taken.
    void GenerateRewardObject(const LevelReward& rewardData, Engine::Vector3 genPos);
    static std::string GetRewardTipsRes(const LevelReward& reward);  // address of what stands for it at an exit; or ""
    static void Reset();

private:
    struct Section {
        int Min, Max;  // numbers of rooms, both included
    };
    std::vector<Tables::PropType> Candidates(Tables::PropCategory category, const Tables::LevelRoom& room,
                                             bool isAnyGodThere) const;
    bool IsHammerDue() const;

    std::deque<Section> m_HammerDropSection;  // a remould hammer may come once in each
};

}  // namespace Ashvane
