#include "levels/objects/InteractiveObjectSystem.h"

#include <gtest/gtest.h>

#include "battle/FightingGround.h"

namespace Ashvane {
namespace {

class Lever : public InteractiveObject {
public:
    int Uses = 0;
    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    bool IsDestroyWhenInteractive() const override { return false; }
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
}

}  // namespace
}  // namespace Ashvane
