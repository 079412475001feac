#include "ui/ShowRoleSystem.h"

#include "cameras/CameraSystem.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

class ShowRoleTest : public testing::Test {
protected:
    static constexpr const char* Stage = "RoleProfileTemplate";

    static std::vector<ShowRoleElement*> Stages() {
        return Engine::FindRoot("ShowRoleParent")->Below<ShowRoleElement>();
    }
    static bool OutlinesAreDrawn() { return Engine::PerWorld<Engine::RenderWorld>().DrawOutline; }

    WholeGame Game;
    ShowRoleSystem& Roles = *SystemController::ShowRoleSystem;
};

TEST_F(ShowRoleTest, AHeroStandsOnAStageUntilHeIsHidden) {
    Roles.ShowRole(1, Stage);
    Game.World.Frames(5);
    ASSERT_EQ(Stages().size(), 1u);
    const ShowRoleElement& stage = *Stages().front();
    EXPECT_EQ(stage.GetTransform().Position().y, 1000);
    EXPECT_EQ(stage.Canvas->Behind, SystemController::CameraSystem->ShowRoleCamera());
    ASSERT_EQ(stage.RoleParent->ChildCount(), 1);
    EXPECT_EQ(stage.RoleParent->ChildAt(0).Object().Name, "ShowArtemis");
    EXPECT_FALSE(OutlinesAreDrawn());
    Roles.HideRole();
    Game.World.Frames(2);
    EXPECT_TRUE(Stages().empty());
    EXPECT_TRUE(OutlinesAreDrawn());
}

TEST_F(ShowRoleTest, OfSeveralStagesOnlyTheLatestStays) {
    Roles.ShowRole(1, Stage);
    Roles.ShowRole(2, Stage);
    Game.World.Frames(5);
    Roles.ShowRole(1, Stage);
    Game.World.Frames(5);
    ASSERT_EQ(Stages().size(), 1u);
    EXPECT_EQ(Stages()[0]->RoleParent->ChildAt(0).Object().Name, "ShowArtemis");
    EXPECT_FALSE(OutlinesAreDrawn());
}

TEST_F(ShowRoleTest, AHeroHiddenBeforeHeIsLoadedNeverAppears) {
    Roles.ShowRole(2, Stage);
    Roles.HideRole();
    Game.World.Frames(5);
    EXPECT_TRUE(Stages().empty());
    Roles.ShowRole(2, Stage);
    Game.World.Frame();  // the stage is loaded, the hero isn't yet
    Roles.HideRole();
    Game.World.Frames(5);
    EXPECT_TRUE(Stages().empty());
    EXPECT_TRUE(OutlinesAreDrawn());
}

}  // namespace
}  // namespace Ashvane
