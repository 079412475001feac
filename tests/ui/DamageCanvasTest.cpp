/*
 * Deals damage and healing to fighters on a small battlefield and checks the numbers that float
 * above them. Damage goes straight to a fighter's canvas through ShowDamage, while healing is
 * caused by a change of the health attribute. The tests then let some frames pass and look at the
 * DamageElement objects that are on the screen. Their texts, heights and animation states show how
 * hits are added up, spread out or left away.
 */
#include "ui/DamageCanvas.h"

#include <gmock/gmock.h>

#include "actors/Battlefield.h"
#include "combat/damage/DamageResult.h"
#include "core/helpers/GlobalDefine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "ui/DynamicCanvasSystem.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class DamageCanvasTest : public testing::Test {
protected:
    static DamageResult Hit(float damage, DamageType type = DamageType::NormalAttack) {
        DamageResult result;
        result.Damage = damage;
        result.DamageType = type;
        return result;
    }
    std::vector<std::string> Shown() {
        std::vector<std::string> texts;
        for (const DamageElement* element : Elements()) texts.push_back(element->Text->Content);
        return texts;
    }
    // Searches below the object of the DynamicCanvasSystem, not below one fighter, so the numbers
    // of all fighters are found together.
    static std::vector<DamageElement*> Elements() {
        return SystemController::DynamicCanvasSystem->GetTransform().Object().Below<DamageElement>();
    }

    Battlefield m_Field;
};

TEST_F(DamageCanvasTest, QuickHitsOfOneKindAddUpAboveAMonster) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {0, 0, 3});
    DamageCanvas& canvas = husk.DamageCanvas();
    canvas.ShowDamage(Hit(10));
    m_Field.World.Frames(5);
    // Comes 5 frames after the 10 and is added to it, which gives 30. The 5 of another type stays
    // by itself.
    canvas.ShowDamage(Hit(20));
    canvas.ShowDamage(Hit(5, DamageType::Retreat));
    m_Field.World.Frames(5);
    EXPECT_THAT(Shown(), UnorderedElementsAre("30", "5"));
    m_Field.World.Frames(9);
    canvas.ShowDamage(Hit(7));  // too late to be added to the first number
    m_Field.World.Frames(3);
    EXPECT_THAT(Shown(), UnorderedElementsAre("30", "5", "7"));
    // The last number is now 33 frames old, and even that has gone.
    m_Field.World.Frames(30);
    EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(DamageCanvasTest, ANumberDriftsAsideAsItRises) {
    m_Field.AddMonster(Fighters::Husk, {0, 0, 3}).DamageCanvas().ShowDamage(Hit(10));
    m_Field.World.Frames(20);
    ASSERT_EQ(Elements().size(), 1u);
    const Engine::Vector3 moved = Elements()[0]->AnimationTrans->LocalPosition();
    EXPECT_GT(moved.y, 20);
    // The way is a slanted line, 10 aside for 83 up: at a height of 41.5 the number must be near
    // -5. Comparing with the height reached keeps the check independent of the exact moment.
    EXPECT_NEAR(moved.x, moved.y / 83 * -10, 0.5f);
}

TEST_F(DamageCanvasTest, ANewNumberPushesUpThoseThatItWouldCover) {
    // Adds the place of the element and the offset of its animation, because only the sum tells
    // where the number is seen.
    const auto height = [](const DamageElement& number) {
        return number.GetTransform().Position().y + number.AnimationTrans->LocalPosition().y;
    };
    DamageCanvas* struck = &m_Field.AddMonster(Fighters::Husk, {0, 0, 3}).DamageCanvas();
    DamageCanvas* neighbour = &m_Field.AddMonster(Fighters::Husk, {0.1f, 0, 3}).DamageCanvas();
    // Three different types keep the hits from being added up. The swap makes them strike the
    // first, the second and again the first monster, which stand so close that numbers must also
    // make room for those of a neighbour.
    for (const DamageType type : {DamageType::NormalAttack, DamageType::Retreat, DamageType::SpecialAttack}) {
        struck->ShowDamage(Hit(10, type));
        m_Field.World.Frames(4);
        std::swap(struck, neighbour);
    }
    m_Field.World.Frames(4);
    std::vector<float> heights;
    for (const DamageElement* const number : Elements()) heights.push_back(height(*number));
    ASSERT_EQ(heights.size(), 3u);
    // The order in the tree needn't be that of the heights, and the gaps below compare neighbours.
    std::ranges::sort(heights);
    EXPECT_GE(heights[1] - heights[0], 40);
    EXPECT_GE(heights[2] - heights[1], 40);
}

TEST_F(DamageCanvasTest, TheHeroHasRoomForThreeNumbers) {
    PlayerActor& hero = m_Field.AddHero({0, 0, 3});
    m_Field.World.Frames(60);  // after the healing at the hero's birth
    hero.DamageCanvas().ShowDamage(Hit(100));
    // Unlike a monster's, these hits of one type aren't added up. With 100, 1 and 2 shown there is
    // no room left, so the 3 never appears.
    for (const float damage : {1, 2, 3}) hero.DamageCanvas().ShowDamage(Hit(damage));
    m_Field.World.Frames(3);
    EXPECT_THAT(Shown(), UnorderedElementsAre("100", "1", "2"));
    for (const DamageElement* const number : Elements()) {  // a third of his health, and less than a tenth
        const char* const state = number->Text->Content == "100" ? "PlayerLDamage" : "PlayerSDamage";
        EXPECT_EQ(number->Animator->State().Name, Engine::NameHash(state));
    }
}

TEST_F(DamageCanvasTest, TheHerosHealingsShowInEveryRunButNotInTheHub) {
    PlayerActor& hero = m_Field.AddHero({0, 0, 3});
    // The later rounds begin with ReInitialize. A hero who then no longer noticed healings would
    // show nothing, and one who noticed them twice could show two numbers, while exactly one +50
    // is expected.
    for (int run = 0; run < 3; run++) {
        if (run > 0) hero.ReInitialize();
        hero.Attribute().SetValue(AttributeType::CurrentHealth, 100);
        // Gives whatever the change to 100 may have shown time to vanish before the healing from
        // 100 to 150.
        m_Field.World.Frames(60);
        hero.Attribute().SetValue(AttributeType::CurrentHealth, 150);
        m_Field.World.Frames(3);
        EXPECT_THAT(Shown(), ElementsAre("+50"));
    }
    m_Field.World.Frames(60);
    // Healing by another 50 now shows nothing, so the present level decides it, not the hero.
    SystemController::GameLevelSystem->CurGameLevelID = GlobalDefine::HomeLevelID;
    hero.Attribute().SetValue(AttributeType::CurrentHealth, 200);
    m_Field.World.Frames(3);
    EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(DamageCanvasTest, TheHealthWithWhichAHeroBeginsIsNoHealing) {
    PlayerActor& hero = m_Field.AddHero({0, 0, 3});
    hero.Attribute().SetValue(AttributeType::CurrentHealth, 30);
    hero.Born({0, 0, 3});
    m_Field.World.Frames(3);
    // Makes sure that the health really rose from 30, as otherwise an empty screen would prove
    // nothing.
    EXPECT_EQ(hero.Attribute().GetValue(AttributeType::CurrentHealth),
              hero.Attribute().GetValue(AttributeType::MaxHealth));
    EXPECT_THAT(Shown(), IsEmpty());
}

}  // namespace
}  // namespace Ashvane
