#include "battle/SeeThroughSystem.h"

#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "battle/ObjectFader.h"
#include "cameras/CameraSystem.h"
#include "engine/render/Renderer.h"

namespace Ashvane {
namespace {

TEST(SeeThroughSystemTest, PillarsBeforeFightersFade) {
    FightingGround ground;
    SystemController::CameraSystem->GetPlayerCamera()->GetTransform().SetPosition({0, 10, -12});
    const auto addPillar = [&](Engine::Vector3 place) {
        const auto request = AddressableUtility::GetGameObject("Pillar", place, {});
        EXPECT_TRUE(ground.RunUntil([&] { return request.Status() != Engine::RequestStatus::None; }, 1));
        return request.Result()->Get<Engine::Renderer>();
    };
    Engine::Renderer* const pillars[] = {addPillar({0, 0, -2}), addPillar({5, 0, -2})};
    const auto fades = [&](int pillar) { return pillars[pillar]->Materials().front()->Fades; };
    PlayerActor& hero = ground.AddHero({});
    ground.World.Run(0.3f);
    EXPECT_TRUE(fades(0));
    EXPECT_FALSE(fades(1));

    hero.SetPosition({8, 0, 0});
    MonsterActor& monster = ground.AddMonster(FightingGround::Husk, {6, 0, 1});
    ground.Teach(monster, R"({ "root": { "kind": "Idle", "Forever": true } })");
    ground.World.Run(0.3f);
    EXPECT_FALSE(fades(0));
    EXPECT_TRUE(fades(1));

    const auto reward = AddressableUtility::GetGameObject("RewardFruit", {}, {});
    ground.World.Run(0.3f);
    EXPECT_TRUE(fades(0));
    AddressableUtility::Release(reward.Result());
    ground.World.Run(0.3f);
    EXPECT_FALSE(fades(0));
}

}  // namespace
}  // namespace Ashvane
