#include "ui/VideoSystem.h"

#include <utility>

#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "sounds/AudioSystem.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

class VideoSystemTest : public testing::Test, public Engine::Tracked {
protected:
    static constexpr const char* Film = "FM_Title";  // 4 seconds

    void Ask(std::string_view name) {
        SystemController::VideoSystem->PlayVideo(name, Engine::Bind<&VideoSystemTest::Finish>(*this));
    }
    void Play(std::string_view name) {
        Ask(name);
        Game.World.Run(0.2f);
    }
    static Engine::VideoPlayer& Player() { return *Engine::FindFirst<Engine::VideoPlayer>(); }
    static bool MusicIsMute() { return SystemController::AudioSystem->GetAudioSource()->Mute; }

    WholeGame Game;
    int Finished = 0;
    bool WantsMore = false;  // the callback requests another video

private:
    void Finish() {
        Finished++;
        if (std::exchange(WantsMore, false)) Ask(Film);
    }
};

TEST_F(VideoSystemTest, AVideoCoversTheScreenAndSilencesTheMusicUntilItsEnd) {
    Play(Film);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Video);
    EXPECT_TRUE(Player().Playing());
    EXPECT_TRUE(Player().Sound->Playing());
    EXPECT_TRUE(MusicIsMute());
    Game.World.Run(3.5f);
    EXPECT_EQ(Finished, 0);
    Game.World.Run(0.5f);
    EXPECT_EQ(Finished, 1);
    EXPECT_FALSE(MusicIsMute());
    EXPECT_FALSE(Player().Clip);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

TEST_F(VideoSystemTest, TheButtonSkipsAVideoOnce) {
    SystemController::VideoSystem->Skip();  // has no effect without a video
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
    Play(Film);
    const Engine::Event<>& clicked =
        SystemController::ViewSystem->NowPanel()->Root.Child("SkipButton")->Get<Engine::Button>()->Clicked;
    clicked.Raise();
    clicked.Raise();
    Game.World.Run(0.2f);
    EXPECT_EQ(Finished, 1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

TEST_F(VideoSystemTest, APauseDoesntDelayTheEndOfAVideo) {
    Play(Film);
    SystemController::VideoSystem->Pause();
    Game.World.Run(1);
    SystemController::VideoSystem->UnPause();
    EXPECT_TRUE(Player().Playing());
    SystemController::VideoSystem->Pause();
    Game.World.Run(2.7f);
    EXPECT_EQ(Finished, 0);
    Game.World.Run(0.3f);
    EXPECT_EQ(Finished, 1);
}

TEST_F(VideoSystemTest, TheListenerOfAVideosEndMayPlayTheNext) {
    WantsMore = true;
    Play(Film);
    Game.World.Run(4);
    EXPECT_EQ(Finished, 1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Video);
    EXPECT_TRUE(Player().Playing());
    EXPECT_TRUE(MusicIsMute());
    Game.World.Run(4);
    EXPECT_EQ(Finished, 2);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
    EXPECT_FALSE(MusicIsMute());
}

TEST_F(VideoSystemTest, SkippingAVideoAlsoDropsTheNextOneThatStillLoads) {
    Play(Film);
    Ask(Film);
    SystemController::VideoSystem->Skip();
    Game.World.Run(5);
    EXPECT_EQ(Finished, 1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

TEST_F(VideoSystemTest, AVideoThatCantBeLoadedEndsAtOnce) {
    Play("Nothing");
    EXPECT_EQ(Finished, 1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
    EXPECT_FALSE(MusicIsMute());
}

TEST_F(VideoSystemTest, ASecondVideoReplacesTheFirst) {
    SystemController::VideoSystem->PlayVideo(Film);
    Play(Film);
    Game.World.Run(2);
    Play(Film);
    Game.World.Run(3.5f);
    EXPECT_EQ(Finished, 0);
    Game.World.Run(0.6f);
    EXPECT_EQ(Finished, 1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Login);
}

}  // namespace
}  // namespace Ashvane
