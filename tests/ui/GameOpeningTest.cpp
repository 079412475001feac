/*
 * Starts whole games and follows them from the title screen into the story, a saved room or the
 * hub. Most tests prepare a state first, such as a save, a blocked file, a silent server or other
 * settings, then press the button or log in, and run frames until the expected panel or scene is
 * there. The archive, the present panel and the scenes are reached through the SystemController
 * and PerWorld, not through the game object. What must be in place when a game starts therefore
 * has to be prepared before its WholeGame is made.
 */
#include "ui/GameOpening.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <tuple>

#include "abilities/GodWishDirector.h"
#include "data/ArchiveSystem.h"
#include "engine/files/Files.h"
#include "engine/input/InputState.h"
#include "engine/net/RecordingTransport.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/ServerAnswers.h"
#include "kit/services/account/AccountManager.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "support/FreshFolder.h"
#include "support/Reports.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

class GameOpeningTest : public testing::Test {
protected:
    // Needs the title to be the present panel, as it looks there for the button. It runs no
    // frames, so the caller must do so before anything can be seen to happen.
    static void Begin() {
        const auto& button = *SystemController::ViewSystem->NowPanel()->Root.Child("Button")->Get<Engine::Button>();
        button.Clicked.Raise();
        button.Clicked.Raise();  // the second click has no effect
    }
    static std::string Scene() { return Engine::PerWorld<Engine::Scenes>().Current().Name(); }

    WholeGame Game;
};

TEST_F(GameOpeningTest, ANewGameLeadsThroughItsStoryIntoTheHub) {
    Begin();
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() != ViewFactory::ViewId::Login; }, 3));
    Game.World.Run(5);
    // The title has gone, but the story is still being told, so the hub mustn't be there yet.
    EXPECT_NE(Scene(), "Room_Hub");
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 60));
    EXPECT_EQ(Scene(), "Room_Hub");
}

TEST_F(GameOpeningTest, ASavedRunGoesOnWhereItStood) {
    // Stands for a run that was left in a room. The button must lead to that room's scene, without
    // the story and without the hub.
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = Arhive::Level{.ChapterId = 1, .RoomID = 10201};
    Begin();
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 5));
    EXPECT_EQ(Scene(), "Room_Landing");
}

TEST_F(GameOpeningTest, TheTitlePictureCoversEveryScreen) {
    // Only the last screen is narrower than it is high, and only there the picture has to grow.
    // Its scale stays 1 at 16:9 and at 4:3.
    for (const auto& [width, height, scale] : {std::tuple(1920, 1080, 1.0f), {1024, 768, 1.0f}, {960, 1080, 1.2f}}) {
        Engine::PerWorld<Engine::InputState>().Width = width;
        Engine::PerWorld<Engine::InputState>().Height = height;
        // The title takes up the new size while a frame runs, not when the numbers are set.
        Game.World.Frame();
        const Engine::SceneObject& picture = *SystemController::ViewSystem->NowPanel()->Root.Child("Picture");
        EXPECT_FLOAT_EQ(picture.GetTransform().LocalScale().y, scale) << width << " x " << height;
    }
}

// The player closes the game while the hub is still being loaded.
TEST_F(GameOpeningTest, ALostRunIsNotGivenBackAndTheStoryIsNotToldAgain) {
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    save.LevelData = Arhive::Level{.ChapterId = 1, .RoomID = 10201};
    save.OwnedAbilities = {{.ID = 51101, .Level = 1, .Quality = 1}};
    save.RolesGameplayData = {{.RoleId = save.NowRoleId, .CurrentHealth = 5, .MaxHealth = 100}};
    Begin();
    EXPECT_TRUE(Game.RunUntil(IsInPlay, 10));
    // Shows that the saved run was really taken up, so that there is something to lose.
    EXPECT_EQ(Hero()->Attribute().GetValue(AttributeType::CurrentHealth), 5);
    EXPECT_TRUE(SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Reborn));
    Game.World.Frame();
    // Only one frame has run since the loss, so the run must have been struck from the file at
    // once and not after the hub has loaded.
    const std::optional<Arhive::ArchiveData> left = ArchiveFiles().Load();
    ASSERT_TRUE(left.has_value());

    WholeGame next;
    // Must come before Begin, which chooses between story, room and hub by this archive.
    SystemController::ArchiveSystem->SetNowArchive(*left);
    Begin();
    // The story may take up to 60 s in the first test, so reaching play within 5 s means that it
    // was left out.
    EXPECT_TRUE(next.RunUntil(IsInPlay, 5));
    EXPECT_EQ(Scene(), "Room_Hub");
    EXPECT_GT(Hero()->Attribute().GetValue(AttributeType::CurrentHealth), 5);
    // The wish 51101 belonged to the lost run and mustn't come back with the hero.
    EXPECT_TRUE(Hero()->GodWish().GetOwned().empty());
}

TEST(UnreadableSaveTest, TheTitleTellsThePlayer) {
    for (const char* const file : {"archive.dat", "settings"}) {
        // A bare world instead of a WholeGame, because that one opens the scenes in its
        // constructor and would leave no moment to block the file before it is read.
        Engine::World world("content", GameFolders());
        // A folder under the file's name can't be read as a file, and the folder inside keeps it
        // from being empty.
        std::filesystem::create_directories(Engine::Files::Path(Engine::Files::Folder::Persistent, file) +
                                            "/in the way");
        Engine::OpenScenes("");
        for (int frame = 0; frame < 100 && WholeGame::Panel() != ViewFactory::ViewId::Login; frame++) world.Frame();
        EXPECT_THAT(TextAt("Notice"), testing::HasSubstr("can't be read")) << file;
    }
}

TEST(FullDiskTest, TheTitleAndEachRoomTellThePlayer) {
    WholeGame game;
    const std::string file = Engine::Files::Path(Engine::Files::Folder::Persistent, "archive.dat");
    // Put there after the start, so the title has nothing to complain of until the first attempt
    // to save.
    std::filesystem::create_directories(file + "/in the way");
    EXPECT_EQ(TextAt("Notice"), "");
    SystemController::ArchiveSystem->SaveArchive();
    game.World.Frames(2);
    EXPECT_EQ(TextAt("Notice"), "Your progress can't be saved!");
    const auto told = [] {
        // The tip may not exist yet or may be hidden, and both count as not told.
        const Engine::SceneObject* const tip = Engine::FindRoot("StaticCanvas")->Child("CommonTips");
        return tip != nullptr && tip->Active() &&
               tip->Child("View/Text_Content")->Get<Engine::Text>()->Content == "Your progress can't be saved!";
    };
    for (int room = 0; room < 2; room++) {
        // Waits until the last message has gone, as otherwise it would pass for the one of the
        // next room.
        EXPECT_TRUE(game.RunUntil([&] { return !told(); }, 5));
        EXPECT_TRUE(SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Normal));
        EXPECT_TRUE(game.RunUntil(told, 10)) << room;
    }
}

TEST(SlowServerTest, TheTitleWaitsFiveSecondsForALoginThatGoesOnInTheBackground) {
    // Declared before the game, so it is still there while the game ends.
    Engine::RecordingTransport servers;
    Halvexkit::ServerAnswers answers;
    answers.SetPlayer(1);
    servers.Answer = answers;
    // Keeps the answers back until Release, so the login can neither succeed nor fail in the
    // meantime.
    servers.Hold = true;
    WholeGame game;
    Engine::HttpTransport::Use(servers);
    Halvexkit::AccountManager& account = Halvexkit::AccountManager::Instance();
    game.World.Run(31);  // the network is checked every 30 s
    SystemController::HalvexSDKSystem->Login();
    game.World.Run(4.9f);
    EXPECT_EQ(WholeGame::Panel(), ViewFactory::ViewId::Login);
    EXPECT_EQ(account.Status(), Halvexkit::LoginStatus::LOGIN_LOCKING);
    // The answers are still held back here, so it is the waiting time that ends and not the login.
    // With the 4.9 s before, the title is left between 4.9 and 7.9 s.
    EXPECT_TRUE(game.RunUntil([] { return WholeGame::Panel() != ViewFactory::ViewId::Login; }, 3));
    servers.Release();
    game.World.Run(1);
    // The login begun on the title was not given up: the late answer still completes it.
    EXPECT_TRUE(account.HasLogin());
    EXPECT_TRUE(game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 60));
}

// Settings that differ from the shipped ones.
class Deployment {
public:
    explicit Deployment(std::string_view settings) {
        const std::string file = m_Folder / "settings.json";
        // The stream is a temporary object that ends with this statement, so the file is written
        // and closed before the variable points to it.
        std::ofstream(file) << settings;
        setenv(Halvexkit::ConfigurationController::DeploymentFileVariable, file.c_str(), 1);
    }
    // Runs before the folder is destroyed, so the variable doesn't outlast the file it names.
    // Later tests find the shipped settings again.
    ~Deployment() { unsetenv(Halvexkit::ConfigurationController::DeploymentFileVariable); }
    // A copy would clear the variable at its end while the first object still needs it.
    Deployment(const Deployment&) = delete;
    Deployment& operator=(const Deployment&) = delete;

private:
    Engine::FreshFolder m_Folder;
};

TEST(KitWithoutAdsTest, ATipSaysThatThereIsNoVideo) {
    // Stands before the game, so the settings are there when it starts and stay until it has
    // ended.
    const Deployment deployment(R"({"SimulatesAds": false})");
    WholeGame game;
    game.World.Run(3);
    SystemController::HalvexSDKSystem->PlayerRewardVideo(RewardedVideoPositionEnum::E_Rebirth,
                                                         Engine::BindClosure(game, [](bool) { ADD_FAILURE(); }));
    game.World.Run(1);
    const auto* const tip = Engine::FindRoot("StaticCanvas")->Find("Text_Content");
    EXPECT_EQ(tip->Get<Engine::Text>()->Content, "The ad is not ready, please tay again later!");
}

TEST(BrokenKitTest, WithoutTheKitsSecretsTheGameStillBegins) {
    const Deployment deployment(R"({"m_RijndaelKey": "", "API_Server_Secret_Beta": ""})");
    // Announced before the game is made, because reports may already come while it starts. Two
    // places report the same text, so it is announced twice.
    Engine::ExpectReport("the cipher of stored values has no key");  // reported by the profile
    Engine::ExpectReport("API_Server_Secret_Beta is missing");       // reported by the connection to the server
    Engine::ExpectReport("API_Server_Secret_Beta is missing");       // reported by the login
    WholeGame game;
    SystemController::HalvexSDKSystem->Login();
    // The login can't succeed here, yet it leads on into the hub as the other ways do.
    EXPECT_TRUE(game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 60));
}

}  // namespace
}  // namespace Ashvane
