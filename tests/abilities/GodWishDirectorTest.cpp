#include "abilities/GodWishDirector.h"

#include <gtest/gtest.h>

#include "abilities/AbilityDirector.h"
#include "actors/Battlefield.h"
#include "data/DataTableSystem.h"

namespace Ashvane {
namespace {

Tables::GodWish Row(int id, Tables::WishSlot slot = Tables::WishSlot::None) {
    Tables::GodWish row;
    row.ID = id;
    row.WishSlot = slot;
    row.VariableName0 = "Power", row.VariableValue0 = 10;
    row.VariableName5 = "Count", row.VariableValue5 = 2;
    row.VariableName6 = "0", row.VariableValue6 = 5;
    return row;
}

// Wishes 1 to 4 are alike; 2 and 3 share a slot. 4 needs two of the others.
TestAbilities Abilities() {
    TestAbilities abilities;
    for (int id = 1; id <= 4; id++) {
        abilities.Assets.push_back(R"({"kind": "Ability_Passivity", "Variables": ["Power", "Count"], "ID": )" +
                                   std::to_string(id) + "}");
    }
    abilities.Wishes = {Row(1), Row(2, Tables::WishSlot::Dash), Row(3, Tables::WishSlot::Dash), Row(4)};
    abilities.Wishes[0].LevelList = {11, 12};
    abilities.Wishes[0].QualityList = {21, 22};
    abilities.Wishes[3].PrepositionGroups = {"1,2,3"};
    abilities.Wishes[3].PrepositionCounts = {2};
    abilities.WishLevels = {{.ID = 11, .VariableName0 = "Power", .VariableValue0 = 1},
                            {.ID = 12, .VariableName0 = "Power", .VariableValue0 = 2}};
    abilities.WishQualities = {{.ID = 21}, {.ID = 22, .VariableName0 = "Power", .VariableValue0 = 12}};
    return abilities;
}

class GodWishDirectorTest : public testing::Test, public Engine::Tracked {
protected:
    GodWishDirectorTest() {
        m_Wishes.OnAcquire += Engine::Bind<&GodWishDirectorTest::OnAcquire>(*this);
        m_Wishes.OnDeprive += Engine::Bind<&GodWishDirectorTest::OnDeprive>(*this);
    }
    void OnAcquire(Gameplay::GodWishAbility& wish) { m_Log += "+" + std::to_string(wish.ID); }
    void OnDeprive(Gameplay::GodWishAbility& wish) {
        EXPECT_FALSE(wish.IsAbilityAcquired());
        m_Log += "-" + std::to_string(wish.ID);
    }
    bool Acquire(int id, int level = 1, int quality = 1) {
        return m_Wishes.Acquire(Table().GodWishByID.At(id), level, quality);
    }

    Battlefield m_Field{0.2f, Abilities()};
    GodWishDirector& m_Wishes = m_Field.AddHero().GodWish();
    std::string m_Log;
};

TEST_F(GodWishDirectorTest, AWishTakesThePlaceOfTheOneInItsSlot) {
    EXPECT_TRUE(Acquire(1));
    EXPECT_FALSE(Acquire(1));
    EXPECT_TRUE(Acquire(2));
    EXPECT_TRUE(Acquire(3));
    EXPECT_EQ(m_Log, "+1+2-2+3");
    EXPECT_EQ(m_Wishes.GetOwned().size(), 2u);
    EXPECT_EQ(m_Wishes.TryGetAtSlot(Tables::WishSlot::Dash)->ID, 3);
    EXPECT_EQ(m_Wishes.TryGetAtSlot(Tables::WishSlot::None), nullptr);
    m_Wishes.Deprive(*m_Wishes.TryGetOwned(1));
    EXPECT_EQ(m_Log, "+1+2-2+3-1");
    EXPECT_FALSE(m_Wishes.AlreadyOwned(1));
}

TEST_F(GodWishDirectorTest, AWishNeedsItsRequiredWishes) {
    Acquire(1);
    EXPECT_FALSE(Acquire(4));
    Acquire(3);
    EXPECT_TRUE(Acquire(4));
}

TEST_F(GodWishDirectorTest, QualityReplacesAWishsNumbersAndLevelsAddToThem) {
    Acquire(1, 4, 2);
    Gameplay::GodWishAbility& wish = *m_Wishes.TryGetOwned(1);
    EXPECT_EQ(wish.GetSourceVariable("Power"), 12 + 1 + 2 + 2);  // levels beyond the last use the last row
    EXPECT_EQ(wish.GetSourceVariable("Count"), 4);               // whole numbers count twice
    wish.SetLevel(1);
    EXPECT_EQ(wish.GetSourceVariable("Power"), 12);
    wish.SetQuality(9);  // there is no such quality
    EXPECT_EQ(wish.GetSourceVariable("Power"), 10);
}

}  // namespace
}  // namespace Ashvane
