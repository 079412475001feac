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

// Chooses the rewards of the next rooms, and creates the reward of the current one.
class GameLevelRewardGenerator : public Engine::Tracked {
public:
    GameLevelRewardGenerator();  // requires the tables

    // Draws the category of the rewards behind all exits. Each meta reward is counted in the save.
    std::optional<Tables::PropCategory> GetRewardPropCategory(int chapterId);
    // Draws a reward; invalid when none is left. `exceptReward` isn't drawn again if there is another one. The god of a
    // drawn stone is added to the room's `GeneratedGods`, so that the next exits show other gods.
    LevelReward GetRewardRandomlyByCategory(Tables::PropCategory rewardPropCategory, const Tables::LevelRoom& room,
                                            const std::optional<LevelReward>& exceptReward = {});
    static float GetPropRandomWeight(Tables::PropCategory propCategory, Tables::PropType propType);
    void OnHammerDrop();  // a room with a hammer as its reward has been set up

    // A reward to replace the one that an exit shows; invalid when there is none.
    LevelReward GetOtherReward(const LevelReward& shown, const Tables::LevelRoom& room);

    // Creates the reward's object. A reward without an object counts as taken.
    void GenerateRewardObject(const LevelReward& rewardData, Engine::Vector3 genPos);
    // Address of the object that shows the reward at an exit; may be empty.
    static std::string GetRewardTipsRes(const LevelReward& reward);
    static void Reset();

private:
    struct Section {
        int Min, Max;  // indices of rooms in the chapter, both included
    };
    std::vector<Tables::PropType> Candidates(Tables::PropCategory category, const Tables::LevelRoom& room,
                                             bool isAnyGodThere) const;
    bool IsHammerDue() const;

    std::deque<Section> m_HammerDropSection;  // a remould hammer may come once in each section
};

}  // namespace Ashvane
