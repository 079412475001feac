/*
 * Takes the style panel through its two entrances: arrival in the hub, and a figure that the hero
 * interacts with. Both depend on flags in the user's archive, which the tests write directly.
 * Confirming a style sets IsArtemisStyleChoose, and later arrivals then show the main panel. A
 * test may load the hub several times in one world, and the archive keeps its state between these
 * loads.
 */
#include "core/helpers/GlobalDefine.h"
#include "data/ArchiveSystem.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

// Tests the choice of the style, for a hero who has left the hub once.
class StyleChoiceTest : public testing::Test {
protected:
    StyleChoiceTest() {
        Archive().UnLockRoles = {2};
        EnterHub(ViewId::GameMain);
        // Set only after the first arrival, which has to end at the main panel. The next arrival
        // in a test then meets the choice.
        Archive().IsNotFirstJump = true;
    }
    void EnterHub(ViewId panel) {
        SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Normal);
        // Runs a fixed time instead of waiting for the panel, so that a choice opening late within
        // these ten seconds is noticed too.
        Game.World.Run(10);
        EXPECT_EQ(WholeGame::Panel(), panel);
    }
    static Arhive::ArchiveData& Archive() { return SystemController::ArchiveSystem->GetNowUserArchive(); }
    static void Confirm() { Press("BtnConfirm"); }
    static void Tap(const std::string& style) { Click(At("SelectList/" + style)); }

    WholeGame Game;
};

TEST_F(StyleChoiceTest, ThePlayerChoosesAStyleOnce) {
    EnterHub(ViewId::ArtemisTest);
    EXPECT_FALSE(HasControl());
    Confirm();  // has no effect without a choice
    EXPECT_EQ(WholeGame::Panel(), ViewId::ArtemisTest);
    EXPECT_FALSE(Archive().IsArtemisStyleChoose);
    Tap("Style1");
    Tap("Style3");
    // A second tap on the chosen style must keep it chosen, not switch it off.
    Tap("Style3");
    EXPECT_FALSE(At("SelectList/Style1/Selected").Active());
    EXPECT_TRUE(At("SelectList/Style3/Selected").Active());
    Confirm();
    EXPECT_TRUE(Archive().IsArtemisStyleChoose);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
    EnterHub(ViewId::GameMain);
}

TEST_F(StyleChoiceTest, ArtemissFigureAsksForTheStyleBeforeItSwitchesTheHero) {
    const auto role = [] { return Hero()->RoleID(); };
    Archive().IsArtemisStyleChoose = true;  // so that the choice doesn't open on arrival
    EnterHub(ViewId::GameMain);
    Archive().IsArtemisStyleChoose = false;
    InteractiveObject* figure = nullptr;
    // Looks through the whole scene for the icon type; if several objects had it, the last one
    // would be taken.
    for (Engine::SceneObject* const root : Engine::PerWorld<Engine::Scenes>().Current().Roots()) {
        for (InteractiveObject* const object : root->Below<InteractiveObject>()) {
            if (object->GetInteractiveIconType() == InteractiveType::Npc) figure = object;
        }
    }
    ASSERT_NE(figure, nullptr);
    // Makes the figure the object to interact with, without walking the hero there.
    SystemController::InteractiveObjectSystem->OnObjectTriggered(*figure);
    SystemController::InteractiveObjectSystem->HandleInteractive();
    Game.World.Run(0.5f);
    ASSERT_EQ(WholeGame::Panel(), ViewId::ArtemisTest);
    EXPECT_EQ(role(), GlobalDefine::FelixID);
    Tap("Style1");
    Confirm();
    // The figure is still the current object, so the same interaction, now with a style chosen,
    // switches the hero.
    SystemController::InteractiveObjectSystem->HandleInteractive();
    Game.World.Run(1);
    EXPECT_EQ(role(), GlobalDefine::ArtemisID);
}

}  // namespace
}  // namespace Ashvane
