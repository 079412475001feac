#include "levels/objects/RewardObject.h"

#include <gmock/gmock.h>

#include "levels/RunTest.h"
#include "levels/objects/BlasphemyFlagstone.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "support/Reports.h"

namespace Ashvane {
namespace {

// Counts its fights.
class Arena : public GameLevelRoom {
public:
    using GameLevelRoom::m_TotalRewardNum;
    int Fights = 0;
    void StartGenerateMonster(bool) override { Fights++; }
};

// Tests the objects that a room gives as its reward.
class RewardObjectTest : public RunTest {
protected:
    static constexpr int ZeusStone = 101;

    RewardObjectTest() { m_Ground.AddHero({}); }
    InteractiveObject& Add(const char* reward) {
        const auto made = AddressableUtility::GetGameObject(reward, {3, 0, 0}, {});
        EXPECT_TRUE(m_Ground.RunUntil([&] { return made.Status() != Engine::RequestStatus::None; }, 1)) << reward;
        return *made.Result()->Get<InteractiveObject>();
    }
};

TEST_F(RewardObjectTest, EachTakenRewardCountsOnce) {
    for (const char* const reward : {"Spring", "RewardBloodCrystal", "RewardCrate"}) {
        auto& room = EnterRoom<Arena>(Tables::LevelType::Recover);
        room.m_TotalRewardNum = 2;
        Add(reward).InvokeInteractiveEvent();
        EXPECT_FALSE(room.IsRewardAcquired()) << reward;
        Add(reward).InvokeInteractiveEvent();
        EXPECT_TRUE(room.IsRewardAcquired()) << reward;
    }
}

TEST_F(RewardObjectTest, ARewardWithNothingToChooseCountsAsTaken) {
    for (const char* const reward : {"RewardFruit", "RewardHammer"}) {
        auto& room = EnterRoom<Arena>(Tables::LevelType::Rewards);
        room.m_TotalRewardNum = 1;
        const Engine::Ref<InteractiveObject> object = &Add(reward);
        SystemController::InteractiveObjectSystem->OnObjectTriggered(*object);
        dynamic_cast<RewardObject&>(*object).GiveUp();
        EXPECT_TRUE(room.IsRewardAcquired()) << reward;
        EXPECT_FALSE(SystemController::InteractiveObjectSystem->ActiveObject) << reward;
        EXPECT_TRUE(m_Ground.RunUntil([&] { return !object; }, 5)) << reward;
    }
}

TEST_F(RewardObjectTest, ARewardThatTheHeroCantTakeCountsAsTaken) {
    auto& room = EnterRoom<Arena>(Tables::LevelType::Rewards);
    room.m_TotalRewardNum = 1;
    Tables::Prop& crystal = Change(*Table().PropByType.Find(Tables::PropType::BloodCrystal));
    crystal.DropResPath = "Pillar";
    m_Levels.RewardGenerator().GenerateRewardObject({&crystal, 0}, {});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return room.IsRewardAcquired(); }, 1));
    EXPECT_THAT(m_Ground.World.Lines(), testing::Contains(testing::HasSubstr("templates/Pillar.json")));
}

TEST_F(RewardObjectTest, AStoneWhoseWishesCantBeDrawnCountsAsTaken) {
    auto& room = EnterRoom<Arena>(Tables::LevelType::Encounter);
    room.m_TotalRewardNum = 1;
    Change(*room.LevelData).GodWishAlgorithmID = -7;
    Change(Table().FlagstoneByGodType.At(Tables::GodType::Zeus)).AlgorithmID = 0;
    auto& stone = dynamic_cast<BlasphemyFlagstone&>(Add("StoneZeus"));
    stone.SetGod(Tables::GodType::Zeus);
    Engine::ExpectReport("-7");
    stone.InvokeInteractiveEvent();
    EXPECT_TRUE(room.IsRewardAcquired());
}

TEST_F(RewardObjectTest, AStoneIsCountedForTheHeroWhenItOffersItsWishes) {
    auto& room = EnterRoom<Arena>(Tables::LevelType::Challenge);
    auto& stone = dynamic_cast<BlasphemyFlagstone&>(Add("StoneZeus"));
    stone.SetGod(Tables::GodType::Zeus);
    stone.InvokeInteractiveEvent();
    EXPECT_EQ(room.Fights, 1) << "in a challenge, its first use begins the fight";
    EXPECT_FALSE(stone.Collider()->Enabled());
    EXPECT_TRUE(stone.StoneInfo.Wishes.empty());
    EXPECT_EQ(m_Rules.GamePlay.GetFlagstoneAcquireTime(ZeusStone), 0);

    room.IsCompleted = true;
    EventDispatcher<GameEvent::LevelCompleted>::Invoke({&room});
    EXPECT_TRUE(stone.Collider()->Enabled());
    stone.InvokeInteractiveEvent();
    EXPECT_EQ(room.Fights, 1);
    EXPECT_EQ(stone.StoneInfo.Wishes.size(), 3u);
    EXPECT_EQ(m_Rules.GamePlay.GetFlagstoneAcquireTime(ZeusStone), 1);
}

}  // namespace
}  // namespace Ashvane
