#include "levels/objects/InteractiveObjectSystem.h"

#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "combat/DamageSystem.h"
#include "data/ArchiveSystem.h"

namespace Ashvane {
namespace {

class Lever : public InteractiveObject {
public:
    int Uses = 0;
    bool IsUsedUp = false;
    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    bool IsDestroyWhenInteractive() const override { return IsUsedUp; }
    void InvokeInteractiveEvent() override { Uses++; }
};

TEST(InteractiveObjects, TheNearestOneIsUsedAndOnlyOnce) {
    FightingGround ground;
    InteractiveObjectSystem& objects = *SystemController::InteractiveObjectSystem;
    PlayerActor& hero = ground.AddHero({});
    const auto add = [&](Engine::Vector3 place) -> Lever& {
        Engine::SceneObject& object = Engine::CreateObject("Lever");
        object.GetTransform().SetPosition(place);
        auto& lever = object.Add<Lever>();
        objects.OnObjectTriggered(lever);  // the hero touches it
        return lever;
    };
    Lever &left = add({-3, 0, 0}), &right = add({2, 0, 0});
    const auto use = [&] {
        ground.World.Run(0.15f);  // the nearest object is determined eight times per second
        objects.HandleInteractive();
        objects.HandleInteractive();
    };
    use();
    EXPECT_EQ(left.Uses, 0);
    EXPECT_EQ(right.Uses, 1);
    hero.SetPosition({-1, 0, 0});
    use();
    EXPECT_EQ(left.Uses, 1);
    objects.OnObjectTriggerExit(left);
    right.IsInteractiveDisable = false;  // as if the hero had left it in between
    use();
    EXPECT_EQ(right.Uses, 2);
    EXPECT_EQ(objects.ActiveObject.Get(), &right);
    right.IsInteractiveDisable = false, right.IsUsedUp = true;
    use();
    EXPECT_EQ(right.Uses, 3);
    EXPECT_FALSE(objects.ActiveObject) << "its button is gone";
}

TEST(InteractiveObjects, OnlyTheHeroTouchesThemAndOnlyWhileHeIsThere) {
    FightingGround ground;
    PlayerActor& hero = ground.AddHero({8, 0, 0});
    const auto spring = AddressableUtility::GetGameObject("Spring", {}, {});
    ground.World.Run(0.2f);
    const auto isTouched = [&] {
        ground.World.Run(0.1f);
        return SystemController::InteractiveObjectSystem->ActiveObject.Get() ==
               spring.Result()->Get<InteractiveObject>();
    };
    ground.AddMonster(FightingGround::Husk, {0.5f, 0, 0});
    EXPECT_FALSE(isTouched());
    for (const bool isThere : {true, false, true}) {
        hero.SetPosition({isThere ? 0.5f : 8, 0, 0});
        EXPECT_EQ(isTouched(), isThere);
        auto& object = *spring.Result()->Get<InteractiveObject>();
        EXPECT_FALSE(object.IsInteractiveDisable) << "a use that has begun ends when the hero leaves";
        object.IsInteractiveDisable = isThere;
    }
}

TEST(InteractiveObjects, TheButtonEndsWithAHeroWhoIsReplacedAtTheObject) {
    FightingGround ground;
    constexpr int Felix = 2, Artemis = 1;
    LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
    const Engine::Ref<InteractiveObject>& active = SystemController::InteractiveObjectSystem->ActiveObject;
    player.SetNowRole(Felix, {8, 0, 0}, false);
    ground.AddHero({8, 0, 0});
    AddressableUtility::GetGameObject("Spring", {}, {});
    for (const auto& [next, place] : {std::pair(Artemis, 0.5f), std::pair(Felix, 8.0f)}) {
        ground.World.Run(0.2f);
        Hero()->SetPosition({0.5f, 0, 0});
        ground.World.Run(0.2f);
        EXPECT_TRUE(active);
        player.SetNowRole(next, {place, 0, 0}, false);
        ground.World.Run(0.5f);
        EXPECT_EQ(bool(active), place < 1);
        Hero()->SetPosition({8, 0, 0});
        ground.World.Run(0.5f);
        EXPECT_FALSE(active) << "the object is 8 m away";
    }
}

// The figure of the played hero is hidden, and Artemis doesn't show before the first jump out of the hub.
TEST(InteractiveObjects, FiguresOfTheOtherHeroesStandInTheHub) {
    FightingGround ground;
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    save.NowRoleId = 2;
    PlayerActor& hero = ground.AddHero({8, 0, 0});
    const struct {
        const char* Figure;
        bool HasJumped, IsThere;
    } cases[] = {{"FigureFelix", true, false}, {"FigureArtemis", false, false}, {"FigureArtemis", true, true}};
    for (const auto& [figure, hasJumped, isThere] : cases) {
        save.IsNotFirstJump = hasJumped;
        const auto made = AddressableUtility::GetGameObject(figure, {}, {});
        ground.World.Run(0.2f);
        EXPECT_EQ(made.Result()->Active(), isThere) << figure;
        if (!isThere) continue;
        for (int step = 0; step < 200; step++) {
            hero.Move({-0.1f, 0, 0}, 1);
            ground.World.Frame();
        }
        EXPECT_NEAR(hero.Position().x, 0.8f, 0.1f) << "the hero stops in front of the figure";
        save.IsArtemisStyleChoose = true;
        made.Result()->Get<InteractiveObject>()->InvokeInteractiveEvent();
        ground.World.Run(0.2f);
        EXPECT_EQ(SystemController::LocalPlayerSystem->NowRoleId(), 1) << "the player has changed to Artemis";
        EXPECT_FALSE(made.Result()->Active());
    }
}

TEST(InteractiveObjects, AVaseBreaksOnceItsHealthIsUsedUp) {
    FightingGround ground;
    PlayerActor& hero = ground.AddHero({8, 0, 0});
    const auto made = AddressableUtility::GetGameObject("Vase", {}, {});
    ground.World.Run(0.1f);
    const Engine::Ref<Engine::SceneObject> vase = made.Result();
    DamageInfo blow;
    for (const float damage : {0.5f, 0.5f}) {
        EXPECT_TRUE(vase);
        blow.Damage = damage;
        DamageSystem::ApplyDamage(hero, *vase->Get<IDamageTaker>(), blow);
        ground.World.Frame();
    }
    EXPECT_FALSE(vase);
}

}  // namespace
}  // namespace Ashvane
