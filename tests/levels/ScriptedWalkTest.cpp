#include "levels/ScriptedWalk.h"

#include "battle/FightingGround.h"
#include "core/time/Task.h"

namespace Ashvane {
namespace {

TEST(ScriptedWalkTest, AHeroArrivesAtAnyFrameRate) {
    FightingGround ground;
    PlayerActor& hero = ground.AddHero({});
    for (const float frame : {0.02f, 0.1f, 0.34f}) {
        hero.SetPosition({});
        const auto walk = Task::Create(ScriptedWalk(&hero, {3, 0, 0}, [] { return true; }));
        ground.World.Run(3, frame);
        EXPECT_EQ(walk->GetStatus(), Task::TaskStatus::Finished) << frame;
        EXPECT_NEAR(hero.Position().x, 3, 0.51f) << frame;
    }
}

}  // namespace
}  // namespace Ashvane
