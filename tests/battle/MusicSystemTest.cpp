#include "battle/MusicSystem.h"

#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "engine/audio/AudioSource.h"
#include "levels/GameEvents.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/GameLevelEntrance.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {
namespace {

// The shipped music, from room to room.
class MusicSystemTest : public testing::Test {
protected:
    void EnterRoom(Tables::LevelType type, const Tables::LevelRoom* next) {
        Engine::SceneObject& object = Engine::CreateObject("@Gameplay");
        auto& room = object.Add<GameLevelRoom>();
        m_Rooms.push_back(std::make_unique<Tables::LevelRoom>(Tables::LevelRoom{.LevelType = type}));
        room.LevelData = m_Rooms.back().get();
        if (next != nullptr) {
            auto& exit = object.Add<GameLevelEntrance>();
            exit.SetRelatedLevelInfo(room, next, {});
            room.FollowUpLevelEntrances = {&exit};
        }
        SystemController::GameLevelSystem->CurrentRoom = &room;
    }
    void Fight() {
        EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
        EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});
    }
    // Waits until the intros are over, and returns the name of the loop.
    std::string Loop() {
        const Engine::AudioSource& music = *SystemController::AudioSystem->GetAudioSource();
        m_Ground.World.Frames(5);
        EXPECT_TRUE(m_Ground.RunUntil([&] { return music.Playing() && music.Loop; }, 60));
        return music.Clip->Address;
    }

    std::vector<std::unique_ptr<Tables::LevelRoom>> m_Rooms;
    FightingGround m_Ground;
    MusicSystem& m_Music = *SystemController::MusicSystem;
};

TEST_F(MusicSystemTest, EachPlaceHasItsMusicAndFightsTheirOwn) {
    m_Music.SwitchMode(MusicMode::Login);
    EXPECT_EQ(Loop(), "MU_Login");
    m_Music.SwitchMode(MusicMode::Battle);
    EXPECT_EQ(Loop(), "MU_Battle_Before");
    EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
    EXPECT_EQ(Loop(), "MU_Battle_During");
    m_Music.SwitchMode(MusicMode::Battle);  // the next room doesn't restart the music
    m_Ground.World.Frames(5);
    EXPECT_EQ(Loop(), "MU_Battle_During");
    EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});
    EXPECT_EQ(Loop(), "MU_Battle_Before");
    m_Music.SwitchMode(MusicMode::Home);
    Fight();
    EXPECT_EQ(Loop(), "MU_Home_Loop");
}

TEST_F(MusicSystemTest, TheBossMusicBeginsInTheRoomBeforeHis) {
    const Tables::LevelRoom bossRoom{.LevelType = Tables::LevelType::Boss};
    m_Music.SwitchMode(MusicMode::Battle);
    EnterRoom(Tables::LevelType::Encounter, nullptr);  // a room without exits
    Fight();
    EXPECT_EQ(Loop(), "MU_Battle_Before");
    EnterRoom(Tables::LevelType::Encounter, &bossRoom);
    Fight();
    EXPECT_EQ(Loop(), "MU_Boss_Before");
    EnterRoom(Tables::LevelType::Boss, nullptr);
    Fight();
    EXPECT_EQ(Loop(), "MU_Boss_Before");
}

TEST_F(MusicSystemTest, TheBossMusicBeginsAtTheEntranceOfARoomWithoutAFight) {
    const Tables::LevelRoom bossRoom{.LevelType = Tables::LevelType::Boss};
    m_Music.SwitchMode(MusicMode::Battle);
    for (const auto& [type, loop] : {std::pair(Tables::LevelType::Encounter, "MU_Battle_Before"),
                                     {Tables::LevelType::Challenge, "MU_Battle_Before"},
                                     {Tables::LevelType::Recover, "MU_Boss_Before"}}) {
        EnterRoom(type, &bossRoom);
        EventDispatcher<GameEvent::LevelLoadCompleted>::Invoke({});
        EXPECT_EQ(Loop(), loop);
    }
}

TEST_F(MusicSystemTest, ARunThatIsResumedAtTheBossHasHisMusic) {
    m_Music.SwitchMode(MusicMode::Battle);
    EnterRoom(Tables::LevelType::Boss, nullptr);
    EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
    EXPECT_EQ(Loop(), "MU_Boss_During");
}

}  // namespace
}  // namespace Ashvane
