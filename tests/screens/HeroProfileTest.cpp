#include "abilities/GodWishDirector.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/GameplayDataVisitor.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/profile/TalentItemView.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

// Tests the profile of the first hero, with another hero unlocked.
class HeroProfileTest : public testing::Test {
protected:
    inline static const std::string Page = "Content/Information/Profile/", UpLevel = "Content/Information/UpLevel",
                                    Abilities = "Content/Abilities/", Talents = "Content/Talents/";

    HeroProfileTest() {
        Hero = &Game.AddHero({});
        SystemController::ArchiveSystem->GetNowUserArchive().UnLockRoles = {1, 2};
        SystemController::ViewSystem->Show(ViewId::GameMain);
        Game.World.Run(0.1f);
        OpenProfile();
    }
    void OpenProfile() {
        SystemController::ViewSystem->Show(ViewId::RoleProfile);
        Game.World.Run(0.3f);
    }

    WholeGame Game;
    PlayerActor* Hero;
};

TEST_F(HeroProfileTest, AHeroGainsAsManyLevelsAsHisExperiencePaysFor) {
    const auto role = GameplayDataVisitor::GetUsingRoleInformation();
    const auto* const first = SystemController::DataTableSystem->GetLevelProperty(role->ID, 0);
    EXPECT_EQ(TextAt(Page + "Health/Value"), std::to_string(first->Health));
    EXPECT_EQ(TextAt(Page + "Progress/Value"), fmt::format("0/{}", first->Exp));
    Press(Page + "Btn_LevelUp");
    EXPECT_FALSE(At(UpLevel).Active()) << "he lacks experience";

    role->Exp = first->Exp - 25;
    Press(Page + "Extra/Btn_TestAddExp");
    Press(Page + "Btn_LevelUp");
    ASSERT_TRUE(At(UpLevel).Active());
    const std::string health = TextAt(UpLevel + "/Window/TargetHealth");
    EXPECT_EQ(TextAt(UpLevel + "/Window/TargetLevel"), "1");
    Press(UpLevel + "/Window/Btn_Confirm");
    EXPECT_FALSE(At(UpLevel).Active());
    EXPECT_EQ(TextAt(Page + "Level/Words"), "1");
    EXPECT_EQ(TextAt(Page + "Health/Value"), health);
    role->Exp = role->LevelUpExp;
    Press(Page + "Extra/Btn_TestAddExp");
    Press(Page + "Btn_LevelUp");
    EXPECT_EQ(TextAt(UpLevel + "/Window/CurHealth"), health);
    Press(UpLevel + "/Window/Btn_Close");

    Press(Page + "Btn_LevelReward");
    const Engine::SceneObject& rows = At("Content/Information/LevelReward/Window/Rows/Viewport/Content");
    const auto texts = rows.Below<Engine::Text>();
    ASSERT_FALSE(texts.empty());
    EXPECT_EQ(texts.front()->Content, "Level 1");
    EXPECT_EQ(texts.front()->Tint.r, 1);
    EXPECT_EQ(texts.back()->Tint.r, 0.5f);
    for (const int level : {19, 20}) {
        GameplayDataVisitor::GetUsingRoleInformation()->Level = level;
        Press(Page + "Btn_LevelReward");
        EXPECT_EQ(At("Content/Information/LevelReward/Window/Btn_Confirm").Active(), level == 20) << "the last reward";
    }
}

TEST_F(HeroProfileTest, TheProfileShowsAnotherHeroWithoutChangingTheCurrentOne) {
    const std::string name = TextAt(Page + "Text_Name"), authority = TextAt(Page + "Text_Authority");
    Engine::SceneObject& other = At("Func/Roles/RoleList/Viewport/Content").GetTransform().ChildAt(0).Object();
    Click(other);
    Click(other);
    EXPECT_NE(TextAt(Page + "Text_Name"), name);
    EXPECT_NE(TextAt(Page + "Text_Authority"), authority);
    EXPECT_FALSE(HasControl());
    Press("Func/BtnClose");
    Game.World.Run(0.1f);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
    OpenProfile();
    EXPECT_EQ(TextAt(Page + "Text_Name"), name);
}

TEST_F(HeroProfileTest, WishesStandInTheirPlaces) {
    constexpr int BoltWish = 51101, MinorWish = 51001, NextMinorWish = 51002;
    const auto& wishes = Table().GodWishByID;
    ASSERT_TRUE(Hero->GodWish().Acquire(wishes.At(BoltWish), 3, 1));
    ASSERT_TRUE(Hero->GodWish().Acquire(wishes.At(MinorWish), 1, 2));
    Click(At("Func/Tab/Tab2"));
    EXPECT_EQ(TextAt(Abilities + "NormalAttack/Name"), wishes.At(BoltWish).Name);
    EXPECT_EQ(TextAt(Abilities + "NormalAttack/Level"), "Lv.3");
    EXPECT_EQ(TextAt(Abilities + "Dash/Name"), "None");
    EXPECT_TRUE(At(Abilities + "Minor/Minor1/Icon").Active());
    EXPECT_FALSE(At(Abilities + "Minor/Minor1/Level").Active());
    EXPECT_FALSE(At(Abilities + "Minor/Minor2/Icon").Active());
    Click(At("Func/Tab/Tab1"));
    Click(At("Func/Tab/Tab2"));
    EXPECT_TRUE(At(Abilities + "Minor/Minor1/Icon").Active());

    Click(At(Abilities + "Dash"));
    Click(At(Abilities + "NormalAttack"));
    Game.World.Run(0.1f);
    const Engine::SceneObject* const detail =
        SystemController::ViewSystem->NowPanel()->Root.Parent()->Find("AbilityDetailItem");
    ASSERT_TRUE(detail != nullptr && detail->ActiveInHierarchy());
    EXPECT_EQ(detail->Child("Name")->Get<Engine::Text>()->Content, wishes.At(BoltWish).Name);
    const float damage = Hero->GodWish().TryGetOwned(BoltWish)->GetSourceVariable("Damage");
    EXPECT_EQ(detail->Child("Damage")->Get<Engine::Text>()->Content, fmt::format("Bolt: {}", damage));

    ASSERT_TRUE(Hero->GodWish().Acquire(wishes.At(NextMinorWish), 1, 1));
    SystemController::ViewSystem->BackPrePanel();
    OpenProfile();
    Click(At("Func/Tab/Tab2"));
    Click(At(Abilities + "Minor/Minor1"));
    Game.World.Run(0.1f);
    EXPECT_EQ(detail->Child("Name")->Get<Engine::Text>()->Content, wishes.At(NextMinorWish).Name) << "the newest first";
}

TEST_F(HeroProfileTest, TalentsUnlockOneAfterTheOther) {
    Click(At("Func/Tab/Tab3"));
    const Engine::Transform& list = At(Talents + "Talents/Viewport/Content").GetTransform();
    const auto item = [&](int place) -> Engine::SceneObject& { return list.ChildAt(place).Object(); };
    const auto nameOf = [&](int place) { return item(place).Child("Name")->Get<Engine::Text>()->Content; };
    EXPECT_EQ(nameOf(0), "Ready to learn");
    Click(item(1));
    EXPECT_FALSE(At("Func").Active());
    EXPECT_EQ(TextAt(Talents + "Detail/Window/Text_Condition"), "Needs level 3 and Broad Back");
    Press(Talents + "Detail/Window/Btn_Close");
    EXPECT_TRUE(At("Func").Active());

    Click(item(0));
    Click(At(Talents + "Detail/Window/Reward/Item"));
    EXPECT_FALSE(item(0).Get<TalentItemView>()->Talent->IsUnlockRewardGet) << "the talent is still locked";
    for (const char* const nextCost : {"2", "3", "4", "5"}) {
        Press(Talents + "Detail/Window/Btn_Unlock");
        EXPECT_EQ(TextAt(Talents + "Detail/Window/Text_Cost"), nextCost);
    }
    Press(Talents + "Detail/Window/Btn_Unlock");
    EXPECT_EQ(TextAt(Talents + "Detail/Window/Text_Level"), "Highest level");
    EXPECT_FALSE(At(Talents + "Detail/Window/Btn_Unlock").Active());
    EXPECT_EQ(nameOf(0), "Broad Back");
    Click(At(Talents + "Detail/Window/Reward/Item"));
    Click(At(Talents + "Detail/Window/Reward/Item"));
    EXPECT_FALSE(At(Talents + "Detail/Window/Reward").Active());

    Click(At(Talents + "Authorities/List").GetTransform().ChildAt(1).Object());
    EXPECT_EQ(TextAt(Talents + "Text_Authority"), "The Cat");
    SystemController::ViewSystem->BackPrePanel();  // closed while the talent's details are open
    OpenProfile();
    EXPECT_TRUE(At("Func").Active());
    Click(At("Func/Tab/Tab3"));
    EXPECT_EQ(TextAt(Talents + "Text_Authority"), "The Road");
}

}  // namespace
}  // namespace Ashvane
