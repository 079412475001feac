#include <cmath>

#include "abilities/GodWishDirector.h"
#include "abilities/GodlikeDirector.h"
#include "actors/GameEvents.h"
#include "battle/MonsterSpawnSystem.h"
#include "data/DataTableSystem.h"
#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "levels/DramaPlayer.h"
#include "levels/GameEvents.h"
#include "screens/HeadPortraitView.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using testing::ElementsAre, testing::FloatNear;
using ViewId = ViewFactory::ViewId;

// Tests the battle screen, which is created before the hero.
class MainViewTest : public testing::Test {
protected:
    static constexpr int BoltWish = 51101, Godlike = 21301, GodlikeEx = 21302;

    MainViewTest() {
        SystemController::ViewSystem->Show(ViewId::GameMain);
        Hero = &Game.AddHero({});
    }
    template <class T> T& At(std::string_view path) const {
        return *SystemController::ViewSystem->NowPanel()->Root.Child(path)->Get<T>();
    }
    void SetEnergy(float energy) { Hero->Attribute().SetValue(AttributeType::GodEnergy, energy); }
    std::vector<float> Slots() const {
        std::vector<float> fills;
        for (const char* const slot : {"Slot1", "Slot2", "Slot3", "Slot4"}) {
            const std::string path = std::string("BaseInfo/GodLikeProgress/Slots4/") + slot + "/Fill";
            fills.push_back(std::round(At<Engine::Image>(path).Fill * 100) / 100);
        }
        return fills;
    }

    WholeGame Game;
    PlayerActor* Hero;
};

TEST_F(MainViewTest, TheAttackButtonShowsTheHerosWeapon) {
    LocalPlayerSystem& players = *SystemController::LocalPlayerSystem;
    for (const auto& [role, picture] : {std::pair(1, "Action_HeroArtemis"), std::pair(2, "Action_HeroFelix")}) {
        players.SetNowRole(role, {}, false);
        Game.World.Run(2);
        EXPECT_EQ(At<Engine::Image>("InputControl/BattleStage/Attack").Picture->Address, picture);
    }
}

TEST_F(MainViewTest, APortraitThatLoadsLateDoesntReplaceThatOfTheNextHero) {
    constexpr int Artemis = 1, Felix = 2;
    const auto portrait = [](int role) { return Table().RoleByID.At(role).HeadPortrait; };
    LocalPlayerSystem& players = *SystemController::LocalPlayerSystem;
    const int first = players.GetPlayerRole()->RoleID(), second = first == Felix ? Artemis : Felix;
    Game.World.HoldLoads(portrait(second));
    for (const int role : {second, first}) {
        players.SetNowRole(role, {}, false);
        ASSERT_TRUE(Game.RunUntil([&] { return players.GetPlayerRole()->RoleID() == role; }, 3));
        Game.World.Run(0.5f);
    }
    Game.World.ReleaseLoads(portrait(second));
    Game.World.Run(0.5f);
    EXPECT_EQ(At<HeadPortraitView>("BaseInfo/HeadPortrait").ImageContent->Picture->Address, portrait(first));
}

TEST_F(MainViewTest, HeroAndBossAreShownAsTheyAre) {
    const float most = Hero->Attribute().GetValue(AttributeType::MaxHealth);
    Hero->Attribute().SetValue(AttributeType::CurrentHealth, 50);
    EXPECT_EQ(TextAt("BaseInfo/Blood/Value"), fmt::format("50 / {}", most));
    EXPECT_FLOAT_EQ(At<Engine::Slider>("BaseInfo/Blood/BloodSlider").Value(), 50 / most);
    Hero->Attribute().AddModifier(1, AttributeType::MaxHealth, [] { return 20.0f; });  // as a wish does
    Hero->AddToAttribute(AttributeType::MaxHealth, 30);                                // as a blood crystal does
    EXPECT_EQ(TextAt("BaseInfo/Blood/Value"), fmt::format("50 / {}", most + 50));

    EventDispatcher<GameEvent::BossBloodActiveEvent>::Invoke({true, "The Warden"});
    EventDispatcher<GameEvent::BossBloodUpdateEvent>::Invoke({0.5f});
    const Engine::Slider &real = At<Engine::Slider>("BossBlood/BossRealBlood"),
                         &trail = At<Engine::Slider>("BossBlood/BossFakeBlood");
    Game.World.Run(0.1f);
    EXPECT_FLOAT_EQ(real.Value(), 0.5f);
    EXPECT_NEAR(trail.Value(), 0.8f, 0.05f);
    Game.World.Run(0.3f);
    EXPECT_FLOAT_EQ(trail.Value(), 0.5f);
    EventDispatcher<GameEvent::BossBloodActiveEvent>::Invoke({false});
    EXPECT_FLOAT_EQ(real.Value(), 1);
    EXPECT_FLOAT_EQ(trail.Value(), 1) << "full for the next boss";
    EXPECT_FALSE(real.Object().ActiveInHierarchy());
}

TEST_F(MainViewTest, TheHealthOfABossNeverCoversTheHeros) {
    EventDispatcher<GameEvent::BossBloodActiveEvent>::Invoke({true, "The Warden"});
    const auto ends = [](std::string_view path) {  // from the middle of the screen
        const auto& widget = *Engine::RectTransform::Of(&Ashvane::At(path).GetTransform());
        const float start = widget.Position().x + widget.Area().X;
        return std::pair(start, start + widget.Area().Width);
    };
    for (const int width : {2400, 1920, 1728, 1440}) {  // 20:9, 16:9, 16:10 and 4:3
        Engine::PerWorld<Engine::InputState>().Width = width;
        Game.World.Frames(2);
        const auto [start, end] = ends("BossBlood");
        EXPECT_GT(start, ends("BaseInfo/Blood").second) << width;
        EXPECT_LT(end, float(width) / 2);
        if (width >= 1920) EXPECT_FLOAT_EQ(start, -end) << "in the middle";
    }
}

TEST_F(MainViewTest, ARemarkNeverCoversWhatTheButtonBesideAFigureDoes) {
    constexpr int TwoLines = 20110;
    auto& caption = At<Engine::Text>("InputControl/InteractiveStage/Use/Caption");
    caption.Content = "Change places";
    DramaPlayer::StartPlayDramaFromTimeLine(Tables::DramaActType::Monologue, TwoLines, {});
    Game.World.Run(0.2f);
    Engine::SceneObject* const box = Engine::FindRoot("StaticCanvas")->Child("Monologue/Content");
    ASSERT_TRUE(box != nullptr && box->Active());
    const auto& remark = *Engine::RectTransform::Of(&box->GetTransform());
    for (const int width : {2400, 1920, 1728, 1440}) {  // 20:9, 16:9, 16:10 and 4:3
        Engine::PerWorld<Engine::InputState>().Width = width;
        Game.World.Frames(2);
        const float start = caption.Object().GetTransform().Position().x - caption.Preferred().x / 2;
        EXPECT_LT(remark.Position().x + remark.Area().X + remark.Area().Width, start) << width;
        EXPECT_GT(remark.Position().x + remark.Area().X, -float(width) / 2) << width;
    }
}

TEST_F(MainViewTest, EnergyRisesAtOnceAndFallsWithTheSkill) {
    const Engine::SceneObject& notEnough =
        *SystemController::ViewSystem->NowPanel()->Root.Child("InputControl/BattleStage/GodLike/NotEnough");
    Hero->Godlike().Acquire(Tables::GodType::Zeus, Godlike, GodlikeEx, nullptr);  // a maximum energy of 100 in 4 slots
    for (const float energy : {0, 24, 25, 60}) {
        SetEnergy(energy);
        EXPECT_EQ(notEnough.Active(), energy < 25) << energy;
    }
    Game.World.Run(1);  // 1.5 slots per second
    EXPECT_THAT(Slots(), ElementsAre(1, FloatNear(0.5f, 0.05f), 0, 0));
    Game.World.Run(1);
    EXPECT_THAT(Slots(), ElementsAre(1, 1, 0.4f, 0));

    SetEnergy(10);
    Game.World.Run(1);
    EXPECT_THAT(Slots(), ElementsAre(1, 1, 0.4f, 0)) << "as long as the skill runs";
    EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});  // the end of the fight also starts the delayed fall
    Game.World.Run(1);
    EXPECT_THAT(Slots(), ElementsAre(FloatNear(0.9f, 0.05f), 0, 0, 0));
    Game.World.Run(1);
    EXPECT_THAT(Slots(), ElementsAre(0, 0, 0, 0));

    SetEnergy(100);
    Game.World.Run(3);
    EXPECT_THAT(Slots(), ElementsAre(1, 1, 1, 1));
    EXPECT_TRUE(Hero->Godlike().Begin({0, 0, 1}));
    EXPECT_TRUE(Game.RunUntil([this] { return !Hero->Godlike().IsGodlikeState(); }, 30));
    Game.World.Run(0.4f);
    EXPECT_THAT(Slots(), ElementsAre(0, 0, 0, 0)) << "a full bar is spent whole";

    Hero->Godlike().Deprive();
    EXPECT_FALSE(At<Engine::Image>("BaseInfo/GodLikeProgress/Slots4/Slot1").Object().ActiveInHierarchy());
}

TEST_F(MainViewTest, TwoTapsOnTheHeadLeadToTheProfileAndBack) {
    auto& head = At<HeadPortraitView>("BaseInfo/HeadPortrait");
    Engine::Pointer finger(0, {});
    head.OnPointerClick(finger);
    head.OnPointerClick(finger);  // tapped again while the profile is loading
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RoleProfile; }, 1));
    Game.World.Run(0.1f);
    SystemController::ViewSystem->BackPrePanel();
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
}

TEST_F(MainViewTest, TheProfileDoesNotHideAFight) {
    SystemController::MonsterSpawnSystem->SpawnMonster(101, {4, 0, 4}, {}, false, false);
    Engine::Pointer finger(0, {});
    At<HeadPortraitView>("BaseInfo/HeadPortrait").OnPointerClick(finger);
    Game.World.Run(1);
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
}

TEST_F(MainViewTest, WishesAreCounted) {
    EXPECT_EQ(TextAt("BaseInfo/AbilityTips/Counter"), "x0");
    const Tables::GodWish& wish = Table().GodWishByID.At(BoltWish);
    EXPECT_TRUE(Hero->GodWish().Acquire(wish, 1, 1));
    EXPECT_EQ(TextAt("BaseInfo/AbilityTips/Counter"), "x1");
    Hero->GodWish().Deprive(*Hero->GodWish().TryGetOwned(BoltWish));
    EXPECT_EQ(TextAt("BaseInfo/AbilityTips/Counter"), "x0");
}

}  // namespace
}  // namespace Ashvane
