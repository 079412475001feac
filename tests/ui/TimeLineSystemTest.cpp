#include "ui/TimeLineSystem.h"

#include "cameras/CameraSystem.h"
#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/scene/Objects.h"
#include "support/WholeGame.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;

class CutSceneTest : public testing::Test, public Engine::Tracked {
protected:
    // Two loops of half a second, with half a second after each.
    static constexpr const char* TwoLoops = R"({"duration": 2, "outputs": [{"stream": "Stage", "clips": [
        {"kind": "Loop", "Start": 0, "Duration": 0.5}, {"kind": "Loop", "Start": 1, "Duration": 0.5}]}]})";

    TimeLineInfo* Play(std::string_view address, Engine::Vector3 position = {}) {
        m_Info = nullptr;
        m_Answers = 0;
        SystemController::TimeLineSystem->Play(address, position, Engine::AngleAxis(90, {0, 1, 0}), true, false,
                                               Engine::Bind<&CutSceneTest::Keep>(*this));
        Game.RunUntil([this] { return m_Answers > 0; }, 1);
        EXPECT_EQ(m_Answers, 1);
        if (m_Info) m_Info->StoppedEvent.Add(Engine::Bind<&CutSceneTest::Count>(*this));
        return m_Info.Get();
    }
    double Time() const { return m_Info->GetTimelinePlayer()->Time(); }

    WholeGame Game;
    Engine::Ref<TimeLineInfo> m_Info;
    int m_Answers = 0, m_Stops = 0;

private:
    void Keep(TimeLineInfo* info) { m_Info = info, m_Answers++; }
    void Count(int) { m_Stops++; }
};

TEST_F(CutSceneTest, EachSkipPassesTheNextLoop) {
    Game.Add("Loops", "timeline", TwoLoops);
    TimeLineInfo& info = *Play("Loops");
    Game.World.Run(1.2f);
    EXPECT_LT(Time(), 0.5);
    info.HardSkipOne();
    EXPECT_GE(Time(), 0.5);
    EXPECT_THAT(info.Skip, ElementsAre(true, false));
    Game.World.Run(1.7f);
    EXPECT_GE(Time(), 1);
    EXPECT_LT(Time(), 1.5);
    info.SoftSkipOne();  // the second loop plays to its end
    EXPECT_LT(Time(), 1.5);
    info.HardSkipOne();  // has no effect without a third loop
    Game.World.Run(1.1f);
    EXPECT_EQ(m_Stops, 1);
}

TEST_F(CutSceneTest, ALoopThatIsSkippedBeforeItsTimeIsPassedAtOnce) {
    Game.Add("Loops", "timeline", TwoLoops);
    TimeLineInfo& info = *Play("Loops");
    info.HardSkipOne();
    info.HardSkipOne();
    Game.World.Run(1.1f);  // the rest without the loops takes a second
    EXPECT_EQ(m_Stops, 1);
    EXPECT_THAT(info.Skip, ElementsAre(true, true));
    info.Destroy(false);
    EXPECT_FALSE(m_Info);
}

TEST_F(CutSceneTest, ATrackMovesTheHeroFromHisPlaceAndReleasesHim) {
    const PlayerActor& hero = Game.AddHero({3, 0, 0});
    const Engine::Transform& root = hero.Object().Child("Felix/root")->GetTransform();
    const float height = root.Position().y;
    Game.Add("Lift", "timeline", R"({"duration": 1, "outputs": [
        {"stream": "A *LocalPlayer", "kind": "Animation", "clips": [
            {"kind": "Motion", "Start": 0, "Duration": 1, "Clip": "models/Felix.glb#Idle", "Height": [[0, 2]]},
            {"kind": "ForwardToOrigin", "DisplayName": "*LocalPlayer", "Start": 0, "Duration": 1}]},
        {"stream": "*Camera", "kind": "CameraRig", "clips": []}, {"stream": "*Camera", "kind": "Other", "clips": []}]})");
    TimeLineInfo& info = *Play("Lift", {3, 5, -4});
    const std::vector<Engine::TimelineOutput>& outputs = info.GetTimelinePlayer()->Outputs();
    EXPECT_EQ(outputs[0].PositionOffset, (Engine::Vector3{3, 5, -4}));
    EXPECT_EQ(outputs[0].RotationOffset, Engine::AngleAxis(90, {0, 1, 0}));
    EXPECT_EQ(outputs[1].Target, SystemController::CameraSystem->GetCameraBrain());
    EXPECT_FALSE(outputs[2].Target);
    Game.World.Run(0.5f);
    EXPECT_EQ(hero.Position(), (Engine::Vector3{3, 0, 0}));
    EXPECT_EQ(hero.Forward(), (Engine::Vector3{0, 0, -1}));
    EXPECT_NEAR(root.Position().y, height + 2, 0.1f);
    Game.World.Run(0.7f);
    EXPECT_NEAR(root.Position().y, height, 0.1f);
}

TEST_F(CutSceneTest, TheTouchBoardIsKeptAndPlayedAgain) {
    Game.AddHero({});  // the hero's role names the cut-scene
    EXPECT_EQ(Engine::FindRoot("TouchFelix"), nullptr) << "its lights would be seen";
    TimeLineInfo* info = nullptr;
    SystemController::TimeLineSystem->Play("TouchBoard", {1, 0, 2}, {}, true, false,
                                           Engine::BindClosure(*this, [&](TimeLineInfo* made) { info = made; }));
    ASSERT_NE(info, nullptr) << "its callback comes inside the call";
    const Engine::Ref<Engine::TimelinePlayer> player = info->GetTimelinePlayer();
    EXPECT_EQ(Engine::FindRoot("TouchFelix"), &player->Object());
    EXPECT_EQ(player->GetTransform().Position(), (Engine::Vector3{1, 0, 2}));
    Game.World.Run(5);
    EXPECT_TRUE(player->Playing()) << "its loop waits for a choice";
    info->Destroy(false);
    Game.World.Frame();
    ASSERT_TRUE(player);
    EXPECT_FALSE(player->Object().Active());

    TimeLineInfo& again = *Play("TouchBoard");
    EXPECT_EQ(again.GetTimelinePlayer(), player.Get());
    Game.World.Run(2);
    again.HardSkipOne();
    EXPECT_TRUE(Game.RunUntil([this] { return m_Stops > 0; }, 3.84f));
    EXPECT_EQ(m_Stops, 1);
    Play("TouchBoard");
    Game.World.Run(5);
    EXPECT_TRUE(player->Playing()) << "its loop waits for the next choice, too";
}

TEST_F(CutSceneTest, ALoopingSoundEndsWithItsClip) {
    Game.Add("Wind", "timeline", R"({"duration": 1, "outputs": [{"stream": "Sounds", "clips": [
        {"kind": "SoundEffect", "Start": 0, "Duration": 0.5, "Audio": "AU_Fall_Wind", "Loop": true}]}]})");
    const auto blows = [] {
        return std::ranges::any_of(Engine::PerWorld<Engine::Audio>().Voices(),
                                   [](const Engine::Voice& voice) { return voice.Clip->Address == "AU_Fall_Wind"; });
    };
    Play("Wind");
    Game.World.Run(0.3f);
    EXPECT_TRUE(blows());
    Game.World.Run(0.3f);
    EXPECT_FALSE(blows());
    Play("Wind")->Destroy(false);  // destroyed before the sound is loaded
    Game.World.Run(0.3f);
    EXPECT_FALSE(blows());
}

TEST_F(CutSceneTest, AMissingCutSceneIsReportedToItsCaller) {
    EXPECT_EQ(Play("Nothing"), nullptr);
    EXPECT_TRUE(Game.Told("There is no cut-scene \"Nothing\""));
    EXPECT_EQ(Play("Husk"), nullptr);
}

TEST_F(CutSceneTest, EveryCutSceneOfTheGameReachesItsEnd) {
    Game.AddHero({});
    for (const char* address : {"P_PreStory_Root", "Felix Fight1", "JumpFelix", "JumpArtemis", "FallFelix",
                                "FallArtemis", "TouchFelix", "TouchArtemis"}) {
        SCOPED_TRACE(address);
        m_Stops = 0;
        TimeLineInfo* const info = Play(address);
        ASSERT_NE(info, nullptr);
        const auto length = float(info->GetTimelinePlayer()->Duration());
        Game.World.Run(length + 0.1f);
        EXPECT_EQ(m_Stops, info->Skip.empty() ? 1 : 0);
        info->SoftSkipOne();
        EXPECT_TRUE(Game.RunUntil([this] { return m_Stops > 0; }, length));
        info->Destroy(false);
        Game.World.Frame();
    }
    EXPECT_FALSE(Game.Told("is for nobody"));
    EXPECT_FALSE(Game.Told("lacks"));
}

}  // namespace
}  // namespace Ashvane
