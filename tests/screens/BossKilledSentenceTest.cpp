#include "core/helpers/GlobalDefine.h"
#include "data/ArchiveSystem.h"
#include "engine/ui/Text.h"
#include "levels/GameLevelSystem.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

class BossKilledSentenceTest : public testing::Test {
protected:
    BossKilledSentenceTest() { EnterRoom(); }
    void EnterRoom() {
        SystemController::GameLevelSystem->LoadLevelByGm(QuietRoom);
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 20));
    }
    Engine::SceneObject& Show(int bossesKilled) {
        SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime = bossesKilled;
        Engine::SceneObject* root = nullptr;
        SystemController::ViewSystem->Show(ViewId::BossKilledSentence,
                                           Engine::BindClosure(Game, [&root](ViewBase* view) { root = &view->Root; }));
        EXPECT_TRUE(Game.RunUntil([&] { return root != nullptr; }, 1));
        return *root;
    }

    static constexpr int QuietRoom = 10601;
    WholeGame Game;
};

TEST_F(BossKilledSentenceTest, TheScreenCountsTenBossesAndLeadsToTheHub) {
    for (const int killed : {10, 11}) {
        const Engine::SceneObject& sentence = Show(killed);
        EXPECT_EQ(sentence.Child("Uncompleted")->Active(), killed == 10);
        EXPECT_EQ(sentence.Child("Completed")->Active(), killed == 11);
        if (killed == 10) EXPECT_EQ(sentence.Child("Uncompleted/TextNum")->Get<Engine::Text>()->Content, "(10/10)");
        EXPECT_FALSE(IsInPlay());
        const GameLevelSystem& levels = *SystemController::GameLevelSystem;
        EXPECT_TRUE(Game.RunUntil([&] { return levels.CurGameLevelID == GlobalDefine::HomeLevelID; }, 10));
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 10));
        EXPECT_FALSE(sentence.Active());
        EnterRoom();
    }
}

// The developers' panel can change the room at any time.
TEST_F(BossKilledSentenceTest, TheScreenClosesAfterAJumpToAnotherRoom) {
    const Engine::SceneObject& sentence = Show(1);
    Game.World.Run(3.5f);  // right before the screen would return to the hub
    ASSERT_TRUE(SystemController::GameLevelSystem->LoadLevelByGm(QuietRoom));
    Game.World.Run(10);
    EXPECT_TRUE(IsInPlay());
    EXPECT_FALSE(sentence.Active());
}

}  // namespace
}  // namespace Ashvane
