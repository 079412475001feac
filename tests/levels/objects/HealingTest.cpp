#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "levels/objects/InteractiveObject.h"
#include "levels/run/GameDataHandleSystem.h"

namespace Ashvane {
namespace {

// Tests the objects that heal the hero in rooms without a fight.
TEST(Healing, SpringsHealAndBloodCrystalsGiveMoreHealth) {
    FightingGround ground;
    AttributeProperty& hero = ground.AddHero({}).Attribute();
    float wish = 0;  // maximum health that a wish adds
    hero.AddModifier(1, AttributeType::MaxHealth, [&] { return wish; });
    const struct {
        const char* Object;
        float Wish, Before, After, MaxAfter;
    } cases[] = {{"Spring", 0, 10, 60, 100},
                 {"Spring", 0, 70, 100, 100},
                 {"Spring", 20, 100, 120, 120},
                 {"RewardBloodCrystal", 0, 10, 30, 120},
                 {"RewardBloodCrystal", 20, 120, 140, 140}};
    for (const auto& [object, more, before, after, maxAfter] : cases) {
        wish = more;
        SCOPED_TRACE(testing::Message() << object << " at " << before);
        hero.SetValue(AttributeType::MaxHealth, 100);
        hero.SetValue(AttributeType::CurrentHealth, before);
        const auto made = AddressableUtility::GetGameObject(object, {3, 0, 0}, {});
        ASSERT_TRUE(ground.RunUntil([&] { return made.Status() != Engine::RequestStatus::None; }, 1));
        made.Result()->Get<InteractiveObject>()->InvokeInteractiveEvent();
        EXPECT_EQ(hero.GetValue(AttributeType::CurrentHealth), after);
        EXPECT_EQ(hero.GetValue(AttributeType::MaxHealth), maxAfter);
    }
    const auto* const record = SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole();
    EXPECT_EQ(record->SpringRecoverTimes, 3);
}

}  // namespace
}  // namespace Ashvane
