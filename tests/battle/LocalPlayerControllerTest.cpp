#include "battle/LocalPlayerController.h"

#include <gtest/gtest.h>

#include "abilities/AbilityAsset.h"
#include "abilities/DashDirector.h"
#include "abilities/GodlikeDirector.h"
#include "abilities/SkillDirector.h"
#include "battle/FightingGround.h"
#include "combat/DamageSystem.h"
#include "engine/assets/AssetStore.h"
#include "engine/data/Kinds.h"

namespace Ashvane {
namespace {

using Engine::Key;
using Engine::Vector3;

constexpr int FirstCut = 12101, SecondCut = 12102, ThirdCut = 12103, Special = 12201, DashCut = 12401;

// The hero Felix, steered by the keyboard.
class LocalPlayerControllerTest : public testing::Test {
protected:
    void Bear() {
        m_Hero = &m_Ground.AddHero({});
        EXPECT_TRUE(m_Ground.RunUntil([&] { return !m_Hero->HasAllTag(ActorTag::Birth); }, 3));
    }
    void Tap(Key key) {
        m_Ground.World.Press(key);
        m_Ground.World.Frame();
        m_Ground.World.Lift(key);
        m_Ground.World.Frame();
    }
    int Skill() const { return m_Hero->SkillDirector().CurrentSkill().ID; }
    void WaitForStage(SkillStage stage) {
        EXPECT_TRUE(m_Ground.RunUntil([&] { return m_Hero->SkillDirector().CurrentStage() == stage; }, 2));
    }
    template <class T> bool IsIn() const { return dynamic_cast<const T*>(m_Hero->Controller().CurrentState()); }

    FightingGround m_Ground;
    PlayerActor* m_Hero = nullptr;
};

TEST_F(LocalPlayerControllerTest, TheHeroReactsInTheFrameOfThePress) {
    Bear();
    m_Ground.World.Press(Key::W);
    m_Ground.World.Frame();
    EXPECT_GT(m_Hero->Position().z, 0);
    m_Ground.World.Press(Key::J);
    m_Ground.World.Frame();
    EXPECT_EQ(Skill(), FirstCut);
    for (const Key key : {Key::W, Key::J}) m_Ground.World.Lift(key);  // held keys would end the cut
    WaitForStage(SkillStage::Ending);
    m_Ground.World.Press(Key::Space);
    m_Ground.World.Frame();
    EXPECT_TRUE(m_Hero->Dash().IsDashing());
    EXPECT_EQ(Skill(), 0);
}

TEST_F(LocalPlayerControllerTest, BlowsFollowEachOtherUntilThePlayerPauses) {
    Bear();
    std::vector<int> cuts;
    for (int i = 0; i < 4; i++) {
        Tap(Key::J);
        WaitForStage(SkillStage::Acting);
        cuts.push_back(Skill());
        WaitForStage(SkillStage::Ending);
    }
    EXPECT_EQ(cuts, (std::vector<int>{FirstCut, SecondCut, ThirdCut, FirstCut}));
    m_Ground.World.Run(2);
    Tap(Key::J);
    EXPECT_EQ(Skill(), FirstCut);
    const float open = Table().GetKeyValue_Global().ComboInterval;
    m_Ground.World.Run(m_Hero->SkillDirector().CurrentSkill().GetActingEndTime() + open - 0.1f);
    Tap(Key::J);
    EXPECT_EQ(Skill(), SecondCut) << "the pause counts from the end of the blow";
}

TEST_F(LocalPlayerControllerTest, APressThatComesTooEarlyIsGoodAMomentLater) {
    Bear();
    Tap(Key::K);
    WaitForStage(SkillStage::Acting);
    const float left = m_Hero->SkillDirector().CurrentSkill().GetActingEndTime();
    m_Ground.World.Run(left * 0.5f);
    Tap(Key::J);
    EXPECT_EQ(Skill(), Special);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return Skill() == FirstCut; }, 0.5f));
}

TEST_F(LocalPlayerControllerTest, WalkingInterruptsABlowAndTheHeroCompletesHisTurn) {
    Bear();
    Tap(Key::J);
    WaitForStage(SkillStage::Acting);
    m_Ground.World.Press(Key::S);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return IsIn<LocomotionState>(); }, 0.5f));
    EXPECT_EQ(Skill(), 0);
    m_Ground.World.Run(0.5f);
    m_Ground.World.Lift(Key::S);
    m_Ground.World.Press(Key::D);
    m_Ground.World.Frame();
    m_Ground.World.Lift(Key::D);
    m_Ground.World.Run(0.5f);
    EXPECT_EQ(m_Hero->Forward(), Normalize(Vector3{1, 0, -1}));
}

TEST_F(LocalPlayerControllerTest, AfterADashTheHeroGoesOnWithHisComboOrBeginsWithADashAttack) {
    Bear();
    Tap(Key::Space);
    EXPECT_TRUE(IsIn<DashState>());
    Tap(Key::J);
    EXPECT_EQ(Skill(), DashCut);
    m_Ground.World.Run(2);
    EXPECT_TRUE(IsIn<LocomotionState>());

    Tap(Key::J);
    WaitForStage(SkillStage::Ending);
    Tap(Key::Space);
    Tap(Key::J);
    EXPECT_EQ(Skill(), SecondCut);  // the combo goes on
}

TEST_F(LocalPlayerControllerTest, AHeldAttackButtonDoesntReplaceSpecialAndDashAttacks) {
    Bear();
    const auto strikesWith = [&](int skill) {
        return m_Ground.RunUntil(
            [&] { return Skill() == skill && m_Hero->SkillDirector().CurrentStage() == SkillStage::Acting; }, 1);
    };
    m_Ground.World.Press(Key::J);
    EXPECT_TRUE(strikesWith(FirstCut));
    m_Ground.World.Run(0.2f);
    Tap(Key::K);
    EXPECT_TRUE(strikesWith(Special));
    m_Ground.World.Lift(Key::J);
    m_Ground.World.Run(3);

    Tap(Key::Space);
    m_Ground.World.Press(Key::J);
    EXPECT_TRUE(strikesWith(DashCut));
    m_Ground.World.Lift(Key::J);
    m_Ground.World.Run(3);

    m_Ground.World.Press(Key::J);
    EXPECT_TRUE(strikesWith(FirstCut));
    m_Ground.World.Run(0.2f);
    Tap(Key::K);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return Skill() == Special; }, 0.5f));
    Tap(Key::Space);
    EXPECT_TRUE(m_Hero->Dash().IsDashing());
    EXPECT_TRUE(strikesWith(Special)) << "the dash doesn't end it";
}

TEST_F(LocalPlayerControllerTest, ANewPressReplacesASpecialAttackBeforeItStrikesAndAnEarlierOneDoesnt) {
    Bear();
    Tap(Key::K);
    EXPECT_EQ(Skill(), Special);
    Tap(Key::J);
    EXPECT_EQ(Skill(), FirstCut);
    m_Ground.World.Run(3);

    m_Ground.World.Press(Key::J);
    m_Ground.World.Frame();
    EXPECT_EQ(Skill(), FirstCut);
    m_Ground.World.Lift(Key::J);
    m_Ground.World.Press(Key::J);  // too early for the next cut
    m_Ground.World.Press(Key::K);
    m_Ground.World.Frame();
    EXPECT_EQ(Skill(), Special);
    for (const Key key : {Key::J, Key::K}) m_Ground.World.Lift(key);
    WaitForStage(SkillStage::Acting);
    EXPECT_EQ(Skill(), Special);
}

TEST_F(LocalPlayerControllerTest, HurtAndDeadHeroesIgnoreThePlayer) {
    Bear();
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {0, 0, 5});
    m_Ground.Teach(husk, R"({ "root": { "kind": "Idle", "Forever": true } })");
    DamageSystem::ApplyDamage(husk, *m_Hero, {.Damage = 1});
    EXPECT_TRUE(IsIn<HurtState>());
    Tap(Key::J);
    EXPECT_EQ(Skill(), 0);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return IsIn<LocomotionState>(); }, 2));
    m_Hero->ForceDie(false);
    EXPECT_TRUE(IsIn<DeathState>());
    m_Ground.World.Run(2);
    m_Hero->Relive();
    EXPECT_TRUE(IsIn<RebornState>());
    EXPECT_TRUE(m_Ground.RunUntil([&] { return IsIn<LocomotionState>(); }, 3));
}

TEST_F(LocalPlayerControllerTest, HiddenWhileHeRisesHeCanWalkWhenHeIsBack) {
    m_Hero = &m_Ground.AddHero({});
    ASSERT_TRUE(m_Hero->HasAllTag(ActorTag::Birth));
    for (const bool active : {false, true}) m_Hero->Object().SetActive(active);
    m_Ground.World.Press(Key::W);
    m_Ground.World.Frames(3);
    EXPECT_GT(m_Hero->Position().z, 0);
}

TEST_F(LocalPlayerControllerTest, WithEnoughEnergyAGodHelps) {
    Bear();
    constexpr int Plain = 21301, WithAFullBar = 21302;
    m_Hero->Godlike().Acquire(Tables::GodType::Zeus, Plain, WithAFullBar, nullptr);
    Tap(Key::L);
    EXPECT_EQ(Skill(), 0);
    m_Hero->Attribute().SetValue(AttributeType::GodEnergy, m_Hero->Godlike().EachSlotEnergy());
    Tap(Key::L);
    EXPECT_EQ(Skill(), Plain);
    EXPECT_TRUE(IsIn<AbilityState>());
    EXPECT_EQ(m_Hero->Godlike().CurrentEnergy(), 0);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return IsIn<LocomotionState>() && !m_Hero->Godlike().IsGodlikeState(); }, 30));
    m_Hero->Attribute().SetValue(AttributeType::GodEnergy, m_Hero->Godlike().MaxEnergy());
    Tap(Key::L);
    EXPECT_EQ(Skill(), WithAFullBar);
}

// The hero's special attack is replaced by a charged skill.
class ChargeTest : public LocalPlayerControllerTest {
protected:
    ChargeTest() {
        auto& store = Engine::PerWorld<Engine::AssetStore>();
        auto& catalogue = dynamic_cast<AbilityCatalogue&>(*store.Hold("AbilityCatalogue"));
        Engine::Faults faults;
        const auto json = Engine::Json::Parse(R"({"kind": "Ability_ChargeableSkill", "ID": 12201})", "", faults);
        Engine::Asset& asset = store.Put("Charged", Engine::Kinds<Engine::Asset>::Make(json, faults));
        catalogue.Abilities.push_back(dynamic_cast<AbilityAsset*>(&asset));
        catalogue.InitializeMap();
        store.Release(catalogue);
        Bear();
    }
};

TEST_F(ChargeTest, ASkillChargesAsLongAsItsButtonIsHeld) {
    m_Ground.World.Press(Key::K);
    m_Ground.World.Press(Key::D);
    m_Ground.World.Run(2);
    EXPECT_TRUE(IsIn<AbilityChargeState>());
    EXPECT_EQ(m_Hero->Position(), Vector3());
    EXPECT_EQ(m_Hero->Forward(), Normalize(Vector3{1, 0, -1}));
    m_Ground.World.Lift(Key::K);
    m_Ground.World.Frames(3);
    EXPECT_TRUE(IsIn<LocomotionState>());
    EXPECT_GT(m_Hero->Position().x, 0);
    m_Ground.World.Lift(Key::D);

    m_Ground.World.Press(Key::K);  // pressed and released within one frame
    m_Ground.World.Lift(Key::K);
    m_Ground.World.Frames(4);
    EXPECT_TRUE(IsIn<LocomotionState>());
}

TEST_F(ChargeTest, ADashEndsTheCharging) {
    m_Ground.World.Press(Key::K);
    m_Ground.World.Frames(5);
    Tap(Key::Space);
    EXPECT_TRUE(IsIn<DashState>());
    EXPECT_EQ(Skill(), 0);
    m_Ground.World.Lift(Key::K);
    m_Ground.World.Run(1);
    EXPECT_TRUE(IsIn<LocomotionState>());
}

}  // namespace
}  // namespace Ashvane
