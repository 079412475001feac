#include "actors/PlayerActor.h"

#include <limits>

#include <gtest/gtest.h>

#include "abilities/AbilityDirector.h"
#include "abilities/SkillDirector.h"
#include "abilities/kinds/AbilityBehaviour_InitiativeSkill.h"
#include "abilities/kinds/Ability_ChargeableSkill.h"
#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"
#include "combat/area/DamageDetectorHandler.h"
#include "combat/damage/Fighters.h"
#include "levels/run/GameDataHandleSystem.h"
#include "support/Authored.h"
#include "ui/ViewBase.h"
#include "variables/VariableContainer.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

// A skill that reflects hits by actors within 3 m.
const TestAbilities Parry{.Assets = {R"({"kind": "Ability_InitiativeSkill", "ID": 11, "DamageTag": ["Reflect"],
                                          "Duration": 9, "ActingTime": [0, 8], "State": "Attack"})"},
                          .Skills = {{.ID = 11, .Type = Tables::SkillType::SpecialAttack}}};

class ReliveScreen : public ViewBase {
public:
    using ViewBase::ViewBase;
    ViewType ReturnType() const override { return ViewType::TempPanel; }
};

class PlayerActorTest : public testing::Test, public Engine::Tracked {
public:
    void OnReflect() { m_Reflected++; }
    void OnBorn() { m_Born++; }

protected:
    PlayerActorTest() { m_Hero.OnReflectDamage += Engine::Bind<&PlayerActorTest::OnReflect>(*this); }
    float Read(AttributeType attribute) const { return m_Hero.Attribute().GetValue(attribute); }
    static float Lost(const Actor& actor) {
        return actor.Attribute().GetValue(AttributeType::MaxHealth) -
               actor.Attribute().GetValue(AttributeType::CurrentHealth);
    }

    Battlefield m_Field{0.2f, Parry};
    PlayerActor& m_Hero = m_Field.AddHero();
    int m_Reflected = 0, m_Born = 0;
};

TEST_F(PlayerActorTest, ANewRunBeginsWithTheValuesOfTheHerosRow) {
    EXPECT_EQ(Read(AttributeType::CurrentHealth), 300);
    EXPECT_EQ(Read(AttributeType::LeftReliveCount), 1);
    EXPECT_EQ(m_Hero.Locomotion().MovementSpeed(), 5);
    m_Hero.AddTag(ActorTag::Unbeatable);
    m_Hero.Attribute().SetValue(AttributeType::CurrentHealth, 10);
    m_Hero.ReInitialize();
    m_Hero.Born({});
    EXPECT_EQ(Read(AttributeType::CurrentHealth), 300);
    EXPECT_FALSE(m_Hero.HasAnyTag(ActorTag::Unbeatable));
}

TEST_F(PlayerActorTest, AWishReplacesASkillAndGivesItBack) {
    using Tables::SkillType;
    const Ability_ChargeableSkill asset;
    IAbilityBehaviour& wish = asset.CreateBehaviour(m_Hero.AbilityDirector(), {}, &m_Hero);
    const std::vector<int> skills{11, 11};
    const struct {
        SkillType Type;
        const SkillAbility& Slot;
    } slots[] = {{SkillType::SpecialAttack, m_Hero.SpecialAttack},
                 {SkillType::DashNormalAttack, m_Hero.DashNormalAttack},
                 {SkillType::DashSpecialAttack, m_Hero.DashSpecialAttack}};
    for (const auto& [type, slot] : slots) {
        m_Hero.ChangeSkill(type, Tables::GodType::Zeus, wish, skills);
        EXPECT_TRUE(slot.IsValid());
        m_Hero.ResetSkill(type);
        EXPECT_FALSE(slot.IsValid()) << "this hero has none of his own";
    }
    m_Hero.ChangeSkill(SkillType::NormalAttack, Tables::GodType::Zeus, wish, skills);
    EXPECT_EQ(m_Hero.NormalAttacks.size(), 2u);
    m_Hero.ResetSkill(SkillType::NormalAttack);
    EXPECT_TRUE(m_Hero.NormalAttacks.empty());
}

TEST_F(PlayerActorTest, ASavedHeroKeepsHealthAndLives) {
    SystemController::GameLevelSystem->CurLevelLoadMode = LevelRoomLoadMode::ArchiveRestore;
    m_Hero.OnBornBegin += Engine::Bind<&PlayerActorTest::OnBorn>(*this);
    m_Hero.Attribute().SetValue(AttributeType::CurrentHealth, 1);
    m_Hero.Born({});  // the record is all zeros, because the hero was never played
    EXPECT_EQ(Read(AttributeType::CurrentHealth), 300);
    EXPECT_EQ(Read(AttributeType::LeftReliveCount), 1);

    m_Hero.Attribute().SetValue(AttributeType::CurrentHealth, 1);
    float healed = 0;
    m_Hero.Attribute().OnAttributeChange += Engine::BindClosure(*this, [&](const AttributeChangeInfo& info) {
        if (info.AttributeType == AttributeType::CurrentHealth) healed += std::max(info.NewValue - info.OldValue, 0.0f);
    });
    auto& record = *SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(Fighters::Hero);
    record.MaxHealth = 320, record.CurrentHealth = 150, record.LeftReliveCount = 0;
    m_Hero.Born({});
    EXPECT_EQ(Read(AttributeType::MaxHealth), 320);
    EXPECT_EQ(Read(AttributeType::CurrentHealth), 150);
    EXPECT_EQ(healed, 149);
    EXPECT_EQ(Read(AttributeType::LeftReliveCount), 0);
    EXPECT_EQ(m_Hero.ActorTag(), ActorTag::None);  // without a birth animation
    EXPECT_EQ(m_Born, 0);

    m_Hero.Born({}, {}, true);  // the return to the hub
    EXPECT_EQ(Read(AttributeType::CurrentHealth), 320);
    EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Birth));
    EXPECT_EQ(m_Born, 1);
}

TEST_F(PlayerActorTest, ASavedHealthThatNoHeroCanHaveIsReplaced) {
    SystemController::GameLevelSystem->CurLevelLoadMode = LevelRoomLoadMode::ArchiveRestore;
    auto& record = *SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(Fighters::Hero);
    for (const float damaged : {std::numeric_limits<float>::quiet_NaN(), 1e30f, 1e-30f, -3.0f}) {
        record.MaxHealth = 300, record.CurrentHealth = damaged;
        m_Hero.Born({});
        EXPECT_EQ(Read(AttributeType::CurrentHealth), 300) << damaged;
    }
}

TEST_F(PlayerActorTest, HealthAddedByWishesIsntSaved) {
    SystemController::GameLevelSystem->CurLevelLoadMode = LevelRoomLoadMode::ArchiveRestore;
    for (int quits = 0; quits < 3; quits++) {  // each time the hero is restored from the save and gets the wish back
        m_Hero.Attribute().AddModifier(7, AttributeType::MaxHealth, [] { return 20.0f; });
        EXPECT_EQ(Read(AttributeType::MaxHealth), 320);
        if (quits == 0) m_Hero.Attribute().SetValue(AttributeType::CurrentHealth, 315);
        EXPECT_EQ(Read(AttributeType::CurrentHealth), 315);
        m_Hero.SaveLife(*SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(Fighters::Hero));
        m_Hero.Attribute().RemoveModifier(7);
        m_Hero.Born({});
    }
}

TEST_F(PlayerActorTest, TheHeroStaysOnTheNavigationMesh) {  // the mesh ends 0.4 m before the floor, which ends at 10 m
    m_Hero.TranslatePosition({0, 5, 3});
    EXPECT_EQ(m_Hero.Position(), (Vector3{0, 0, 3}));
    m_Hero.TranslatePosition({0, 0, 6.9f});  // a little beyond the mesh: to its nearest point
    EXPECT_NEAR(m_Hero.Position().z, 9.6f, 0.2f);
    m_Hero.TranslatePosition({-30, 0, -15});  // far beyond the mesh: to the edge on the way
    EXPECT_NEAR(m_Hero.Position().x, -9.6f, 0.2f);
    EXPECT_NEAR(m_Hero.Position().z, 4.8f, 0.3f);
}

TEST_F(PlayerActorTest, AHeroOffTheMeshFindsTheGroundAgain) {
    for (const float height : {1.5f, -1.5f}) {
        m_Hero.SetPosition({0, height, 0});
        m_Hero.TranslatePosition({0.1f, 0, 0});
        EXPECT_EQ(m_Hero.Position(), (Vector3{0.1f, 0, 0})) << height;
    }
}

TEST_F(PlayerActorTest, ABirthEndsTheDeathOrBirthBeforeIt) {
    m_Hero.AddTag(ActorTag::ReflectAll);  // as by a wish, which outlasts the death
    m_Hero.ForceDie(false);
    m_Field.World.Frames(3);
    for (int births = 0; births < 2; births++) {
        m_Hero.Born({});
        EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Birth));
        m_Field.World.Frames(3);
    }
    m_Field.World.Frames(9);
    EXPECT_EQ(m_Hero.ActorTag(), ActorTag::ReflectAll);
    EXPECT_EQ(Read(AttributeType::LeftReliveCount), 1);
}

TEST_F(PlayerActorTest, ReflectedHitsHurtTheAttacker) {
    MonsterActor& brute = m_Field.AddMonster(Fighters::Brute, {0, 0, 2});
    brute.Attribute().InitializeValue(AttributeType::MaxHealth, 1000);
    brute.Attribute().InitializeValue(AttributeType::CurrentHealth, 1000);
    m_Hero.Attribute().SetValue(AttributeType::ReflectPower, 0.5f);  // this chapter adds 1
    const Ability_ChargeableSkill asset;
    const DamageInfo byAbility{.DamageCreator = &asset.CreateBehaviour(brute.AbilityDirector(), {}, &brute),
                               .Damage = 40};

    const SkillAbility parry = m_Hero.SkillDirector().Acquire(11);
    m_Hero.SkillDirector().Begin(parry, {0, 0, 1});
    m_Field.World.Frame();
    auto& ability = dynamic_cast<AbilityBehaviour_InitiativeSkill&>(*parry.Ability().Ability());
    const auto reach = Authored<DamageDetector>(R"({"kind": "DamageDetector_Circle", "Duration": -1, "Radius": 3})");
    DamageDetectorHandler& area = DamageSystem::ActiveDamageDetector(
        {.Ability = &ability, .Transform = &m_Hero.GetTransform(), .Variables = &ability.Variables()}, *reach);
    ability.SetDamageDetector(area);
    EXPECT_TRUE(DamageSystem::ApplyDamage(brute, m_Hero, byAbility));
    EXPECT_EQ(Lost(m_Hero), 0);
    EXPECT_EQ(Lost(brute), 60);
    EXPECT_EQ(m_Reflected, 1);

    area.DeActive();  // hits from outside the area aren't parried, nor are hits without an ability
    DamageSystem::ApplyDamage(brute, m_Hero, byAbility);
    DamageSystem::ApplyDamage(brute, m_Hero, {.Damage = 10});
    EXPECT_EQ(Lost(m_Hero), 50);
    EXPECT_EQ(Lost(brute), 60);

    m_Hero.AddTag(ActorTag::ReflectAll);  // the tag stops all hits
    DamageSystem::ApplyDamage(brute, m_Hero, byAbility);
    EXPECT_EQ(Lost(brute), 120);
    TestMaker trap;
    DamageSystem::ApplyDamage(trap, m_Hero, {.Damage = 10});
    EXPECT_EQ(Lost(m_Hero), 50);
    EXPECT_EQ(m_Reflected, 3);
}

TEST_F(PlayerActorTest, AHeroDiesWhenTheScreenForRisingIsMissing) {
    m_Hero.ForceDie(false);
    m_Field.World.Frames(12);
    EXPECT_EQ(Read(AttributeType::LeftReliveCount), 0);
    EXPECT_EQ(m_Hero.ActorTag(), ActorTag::None);
}

TEST_F(PlayerActorTest, ThePlayerDecidesWhetherTheHeroRises) {
    const auto make = [](ViewFactory::ViewId id, Engine::SceneObject& root) -> std::unique_ptr<ViewBase> {
        return std::make_unique<ReliveScreen>(id, root);
    };
    ViewFactory::Add(ViewFactory::ViewId::Relive, make);
    m_Hero.ForceDie(false);
    m_Field.World.Frames(12);
    EXPECT_EQ(Read(AttributeType::LeftReliveCount), 1);  // the relive screen subtracts the life
    EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Death));
    m_Hero.Relive();
    m_Field.World.Frames(22);
    EXPECT_EQ(Read(AttributeType::CurrentHealth), 300);

    const Tables::LevelRoom row{.ID = 1007};
    GameLevelRoom& room = Engine::CreateObject("@Gameplay").Add<GameLevelRoom>();
    room.LevelData = &row;
    SystemController::GameLevelSystem->CurrentRoom = &room;
    m_Hero.Attribute().SetValue(AttributeType::LeftReliveCount, 0);
    m_Hero.ForceDie(false);
    m_Field.World.Frames(12);
    EXPECT_EQ(m_Hero.ActorTag(), ActorTag::None);  // the hero is dead
    const auto* const record =
        SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(Fighters::Hero);
    EXPECT_EQ(record->DeathTimes, 1);
    EXPECT_EQ(record->LevelIDWhenDeath, row.ID);
}

}  // namespace
}  // namespace Ashvane
