#include "screens/debug/GmView.h"

#include "abilities/GodWishDirector.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/debug/GuiConsole.h"
#include "engine/loop/Time.h"
#include "levels/GameLevelSystem.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using testing::Contains, testing::HasSubstr, testing::Each, testing::Not;

// Tests the developers' panel in the hub.
class GmViewTest : public testing::Test {
protected:
    enum Function { Rooms, Heroes, Wishes, Monsters, Hammer };

    GmViewTest() {
        SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Normal);
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 16));
        GmView::Call();
        GmView::Call();
        EXPECT_TRUE(Game.RunUntil(
            [] { return GmView::Instance() != nullptr && GmView::Instance()->ViewContent->Active(); }, 1));
    }
    static void Choose(Function function) { GmView::Instance()->DropdownFunction->SetValue(function); }
    static Engine::Dropdown& List(std::string_view name) {
        return *GmView::Instance()->Object().Find(name)->Get<Engine::Dropdown>();
    }
    static void Press(std::string_view name) {
        GmView::Instance()->Object().Find(name)->Get<Engine::Button>()->Clicked.Raise();
    }

    WholeGame Game;
};

TEST_F(GmViewTest, TheGameStandsStillWhileItIsOpen) {
    const float now = Engine::Time::Now();
    Game.World.Run(0.5f);
    EXPECT_EQ(Engine::Time::Now(), now);
    EXPECT_FALSE(HasControl());
    GmView::Instance()->Open();
    GmView::Instance()->Close();
    EXPECT_EQ(Engine::Time::Scale(), 1);
    EXPECT_TRUE(HasControl());
    EXPECT_FALSE(GmView::Instance()->ViewContent->Active());
}

TEST_F(GmViewTest, WishesComeAndGo) {
    Choose(Wishes);
    Engine::Dropdown& wishes = List("GodWishDropDown");
    const auto& owned = Hero()->GodWish().GetOwned();
    wishes.SetValue(1);
    ASSERT_EQ(owned.size(), 1u);
    EXPECT_EQ(owned.front()->Configuration().Name, wishes.Options[1]);
    const std::string& answer = GmView::Instance()->Object().Find("Answer")->Get<Engine::Text>()->Content;
    EXPECT_THAT(answer, HasSubstr(wishes.Options[1]));
    const std::string given = answer;
    wishes.SetValue(1);  // the hero owns the wish already
    EXPECT_EQ(owned.size(), 1u);
    EXPECT_NE(answer, given);
    Engine::Transform& buttons = GmView::Instance()->Object().Find("OwnedAbilities")->GetTransform();
    Engine::SceneObject& button = buttons.ChildAt(buttons.ChildCount() - 1).Object();
    button.Get<Engine::Button>()->Clicked.Raise();
    EXPECT_TRUE(owned.empty());
    EXPECT_FALSE(button.Active());

    Choose(Hammer);
    Engine::Dropdown& forged = List("AbilityDropDown");
    ASSERT_FALSE(forged.Options.empty());
    const std::string name = forged.Options.front();
    forged.SetValue(0);
    EXPECT_EQ(owned.size(), 1u);
    EXPECT_THAT(forged.Options, Not(Contains(name)));
}

TEST_F(GmViewTest, MonstersHeroesAndRoomsChangeAtWill) {
    Choose(Monsters);
    Press("MonsterGenButton");
    GmView::Instance()->Close();
    const auto& monsters = SystemController::MonsterSpawnSystem->AllMonsters();
    ASSERT_TRUE(Game.RunUntil([&] { return !monsters.empty(); }, 8));

    GmView::Instance()->Open();
    Choose(Heroes);
    const int before = Hero()->RoleID();
    List("RoleDropDown").SetValue(1 - List("RoleDropDown").Value());
    Press("RoleChangeBtn");
    EXPECT_TRUE(Game.RunUntil([&] { return Hero()->RoleID() != before; }, 5));
    ASSERT_TRUE(Game.RunUntil(HasControl, 5));

    GmView::Instance()->Open();
    Choose(Rooms);
    Engine::Dropdown& rooms = List("RoomDropDown");
    EXPECT_THAT(rooms.Options, Contains("10303  -  Fight  -  Room_Court"));
    EXPECT_THAT(rooms.Options, Each(Not(HasSubstr("Room_Warden")))) << "which is in another chapter";
    rooms.SetValue(int(std::ranges::find(rooms.Options, "10303  -  Fight  -  Room_Court") - rooms.Options.begin()));
    Press("RoomChangeBtn");
    EXPECT_TRUE(Game.RunUntil([] { return SystemController::GameLevelSystem->CurGameLevelID == 10303; }, 8));
    EXPECT_TRUE(Game.RunUntil(HasControl, 8));

    SystemController::GameLevelSystem->LoadLevelByGm(10303);
    Press("RoomChangeBtn");  // refused, because another change is running
    EXPECT_FALSE(CurrentRoom()->IsCompleted) << "the fight goes on";
}

}  // namespace
}  // namespace Ashvane
