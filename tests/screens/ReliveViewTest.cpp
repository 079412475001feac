/*
 * Brings a whole game to the hero's death and checks the ways out of the relive panel. The fixture
 * loads the level, waits until it is in play, sets the counts of revivals, takes all health and
 * shows the panel itself. The tests then press buttons by name and let world time run, because the
 * panel and the simulated film answer over several frames.
 */
#include "screens/ReliveView.h"

#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "levels/GameLevelSystem.h"
#include "plugins/rules/AdLogicManager.h"
#include "support/WholeGame.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

class ReliveViewTest : public testing::Test {
protected:
    ReliveViewTest() {
        SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Normal);
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 10));
        Hero()->Attribute().SetValue(AttributeType::MaxReliveCount, 3);
        Hero()->Attribute().SetValue(AttributeType::LeftReliveCount, 3);
        Hero()->Attribute().SetValue(AttributeType::CurrentHealth, 0);
        SystemController::ViewSystem->Show(ViewId::Relive);
        EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::Relive; }, 1));
    }
    void TapFilm(std::string_view button) {
        // Raises the click directly instead of touching the screen. The film has to be open, since
        // the result of the search is used unchecked.
        Engine::FindRoot("SimulatedFilm")->Child(button)->Get<Engine::Button>()->Clicked.Raise();
        Game.World.Run(0.5f);
    }
    float Value(AttributeType attribute) const { return Hero()->Attribute().GetValue(attribute); }

    WholeGame Game;
};

TEST_F(ReliveViewTest, AWatchedVideoRevivesTheHeroOnce) {
    EXPECT_TRUE(Game.RunUntil([] { return Halvexkit::AdLogicManager::Instance().IsRewardVideoReady(); }, 5));
    Press("SureButton");
    // Pressed twice in a row, yet only one of the three revivals may be gone at the end of the
    // test.
    Press("SureButton");
    Game.World.Run(1);
    TapFilm("Meanwhile/LeaveButton");
    EXPECT_EQ(WholeGame::Panel(), ViewId::Relive);  // the video was left too early

    Game.World.Run(3);
    Press("SureButton");
    Game.World.Run(11);
    // After 11 seconds the film offers its return button, but the hero isn't revived until that
    // button is pressed.
    EXPECT_EQ(WholeGame::Panel(), ViewId::Relive);
    TapFilm("Afterwards/ReturnButton");
    Game.World.Run(2);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    // The fixture gave 3 revivals; the video left early cost none and the finished one cost 1.
    EXPECT_EQ(Value(AttributeType::LeftReliveCount), 2);
    EXPECT_EQ(TextAt("BaseInfo/Life/Text_ReliveCount"), "2");
    EXPECT_EQ(Value(AttributeType::CurrentHealth), Value(AttributeType::MaxHealth));
    EXPECT_TRUE(HasControl());
}

// The run would end behind the video.
TEST_F(ReliveViewTest, ASecondFingerCannotDeclineWhileTheVideoOpens) {
    ASSERT_TRUE(Game.RunUntil([] { return Halvexkit::AdLogicManager::Instance().IsRewardVideoReady(); }, 5));
    const auto pixel = [](std::string_view button) {
        // Moves the origin by (960, 540) for the touch: a button at (-200, 100) is touched at
        // (760, 640).
        const Engine::Vector3 place = At(button).GetTransform().Position();
        return Engine::Vector2{place.x, place.y} + Engine::Vector2{960, 540};
    };
    Game.World.Touch(0, pixel("SureButton"));
    Game.World.Touch(1, pixel("CancelButton"));
    // Both fingers are down in the same frame and lift before the next one, so no frame between
    // them could close the panel to the second.
    Game.World.Frame();
    Game.World.Lift(0);
    Game.World.Lift(1);
    Game.World.Frame();
    EXPECT_NE(Engine::FindRoot("SimulatedFilm"), nullptr);
    EXPECT_EQ(WholeGame::Panel(), ViewId::Relive);
}

TEST_F(ReliveViewTest, DecliningLeadsToTheRebirthInTheHub) {
    Press("CancelButton");
    // Loading begins with the press itself, while the panel of the rebirth may take up to 8
    // seconds.
    EXPECT_TRUE(SystemController::SceneLoadSystem->IsLoading());
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RebirthLoading; }, 8));
}

}  // namespace
}  // namespace Ashvane
