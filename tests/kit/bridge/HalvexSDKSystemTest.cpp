/*
 * Starts the game from its login panel and checks that it reaches the main panel in the right
 * scene. Begin presses the login button, RunUntil then runs the game until a panel is shown or its
 * limit is reached, and Scene names the scene that is loaded at that moment. The last test calls
 * Login directly, because it has to prepare the settings before the game is built.
 */
#include "kit/bridge/HalvexSDKSystem.h"

#include <cstdlib>
#include <fstream>

#include "data/ArchiveSystem.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "support/FreshFolder.h"
#include "support/Reports.h"
#include "ui/WholeGame.h"

namespace Ashvane {
namespace {

class GameEntryTest : public testing::Test {
protected:
    static void Begin() {
        const auto& button = *SystemController::ViewSystem->NowPanel()->Root.Child("Button")->Get<Engine::Button>();
        button.Clicked.Raise();
        button.Clicked.Raise();  // only the first one counts
    }
    static std::string Scene() { return Engine::PerWorld<Engine::Scenes>().Current().Name(); }

    WholeGame Game;
};

TEST_F(GameEntryTest, ANewGameLeadsThroughItsStoryIntoTheHub) {
    Begin();
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() != ViewFactory::ViewId::Login; }, 3));
    Game.World.Run(5);
    // The login panel is gone, but the hub must not be there yet, as the story comes first.
    EXPECT_NE(Scene(), "Room_Hub");
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 60));
    EXPECT_EQ(Scene(), "Room_Hub");
}

TEST_F(GameEntryTest, ASavedRunGoesOnWhereItStood) {
    // The saved level has to be in the archive before the button is pressed, since the login leads
    // on from it.
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = Arhive::Level{.ChapterId = 1, .RoomID = 10201};
    Begin();
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 5));
    EXPECT_EQ(Scene(), "Room_Landing");
}

TEST(BrokenKitTest, WithoutItsSecretsTheGameIsEnteredAllTheSame) {
    const Engine::FreshFolder folder;
    const std::string settings = folder / "settings.json";
    std::ofstream(settings) << R"({"m_RijndaelKey": "", "API_Server_Secret_Beta": ""})";
    // The variable is set and the reports are announced before WholeGame is built, so that its
    // start already meets both.
    setenv(Halvexkit::ConfigurationController::DeploymentFileVariable, settings.c_str(), 1);
    Engine::ExpectReport("m_RijndaelKey is missing");           // the profile
    Engine::ExpectReport("API_Server_Secret_Beta is missing");  // the login
    Engine::ExpectReport("API_Server_Secret_Beta is missing");  // the heartbeat
    WholeGame game;
    SystemController::HalvexSDKSystem->Login();
    EXPECT_TRUE(game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::GameMain; }, 60));
    unsetenv(Halvexkit::ConfigurationController::DeploymentFileVariable);
}

}  // namespace
}  // namespace Ashvane
