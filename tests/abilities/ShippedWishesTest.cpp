#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <list>
#include <set>
#include <string_view>

#include <fmt/format.h>

#include "abilities/AbilityDirector.h"
#include "abilities/GodWishAbility.h"
#include "abilities/ShippedStage.h"
#include "battle/LocalPlayerInput.h"

namespace Ashvane {
namespace {

using Tables::SkillType;

constexpr int Artemis = 1, Felix = 2;

enum class Event { Attack, Special, Dash, Wound, Reflect, Death, Fight, Time };

// Tests that all wishes and talents of the game do what their cards say. Each one is in one of the tables below.
class ShippedWishesTest : public testing::Test {
protected:
    // Gives the wish to the hero that it belongs to. Wishes of gods belong to both heroes.
    Gameplay::GodWishAbility& Grant(int id) {
        const Tables::GodWish& row = ShippedStage::Rows().GodWishByID.At(id);
        m_Hero = &m_Stage.Enter(row.BelongRole != 0 ? row.BelongRole : Felix);
        return Add(id);
    }
    Gameplay::GodWishAbility& Add(int id) {
        auto& wish = m_Wishes.emplace_back(ShippedStage::Rows().GodWishByID.At(id), 1, 1);
        wish.AcquireAbility(m_Hero->AbilityDirector());
        EXPECT_TRUE(wish.IsAbilityAcquired()) << id;
        return wish;
    }
    const SkillAbility& Skill(SkillType type, std::size_t step = 0) const {
        switch (type) {
            case SkillType::NormalAttack:
                return m_Hero->NormalAttacks[step];
            case SkillType::SpecialAttack:
                return m_Hero->SpecialAttack;
            case SkillType::DashNormalAttack:
                return m_Hero->DashNormalAttack;
            default:
                return m_Hero->DashSpecialAttack;
        }
    }
    float Variable(SkillType type, const char* name) const {
        const AbilityHandler& ability =
            type == SkillType::Dash ? m_Hero->Dash().Ability() : Skill(type, m_Step).Ability();
        float value = 0;
        EXPECT_TRUE(ability.GetVariable(name, value)) << name;
        return value;
    }

    // Expects the value to rise with the wish, with each of its qualities, and then with each of its levels.
    template <class F> void ExpectEachStepToRaise(int id, F value);

    void Play(Event event);  // the first foe is the one that strikes or dies

    ShippedStage m_Stage;
    PlayerActor* m_Hero = nullptr;
    std::size_t m_Step = 0;  // index of the next normal attack
    std::list<Gameplay::GodWishAbility> m_Wishes;
};

template <class F> void ShippedWishesTest::ExpectEachStepToRaise(int id, F value) {
    float before = value();
    Gameplay::GodWishAbility& wish = Add(id);
    const auto expectMore = [&](const char* step, int number) {
        const float now = value();
        EXPECT_GT(now, before) << step << ' ' << number;
        before = now;
    };
    for (int quality = 1; quality <= int(wish.Configuration().QualityList.size()); quality++) {
        wish.SetQuality(quality);
        expectMore("quality", quality);
    }
    wish.SetQuality(1);
    before = value();
    for (int level = 2; level <= int(wish.Configuration().LevelList.size()); level++) {
        wish.SetLevel(level);
        expectMore("level", level);
    }
    wish.DepriveAbility();
}

void ShippedWishesTest::Play(Event event) {
    switch (event) {
        case Event::Attack:
            return m_Stage.Perform(m_Hero->NormalAttacks[0]);
        case Event::Special:
            return m_Stage.Perform(m_Hero->SpecialAttack);
        case Event::Dash:
            m_Hero->Dash().Dash({0, 0, 1});
            return m_Stage.World.Run(0.35f);
        case Event::Reflect:
            m_Hero->AddTag(ActorTag::ReflectAll);
            m_Stage.StrikeHero();
            return m_Hero->RemoveTag(ActorTag::ReflectAll);
        case Event::Wound:
            return m_Stage.StrikeHero();
        case Event::Death:
            return ShippedStage::Foes().front()->ForceDie(false);
        case Event::Fight:
            return EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
        case Event::Time:
            return;
    }
}

struct Raised {
    int Wish;
    AttributeType Attribute;
};
constexpr Raised Attributes[] = {
    {51003, AttributeType::GodEnergyMultiplier},    {52001, AttributeType::MitigateOfActor},
    {52002, AttributeType::MitigateOfTrap},         {52003, AttributeType::ReflectPower},
    {52004, AttributeType::DamageToShieldAddition}, {52005, AttributeType::RetreatPower},
    {54001, AttributeType::MoveSpeedMultiplier},    {54002, AttributeType::EvadeProbability},
    {54003, AttributeType::MaxDashCount},           {61004, AttributeType::MaxDashCount},
    {61005, AttributeType::MitigateOfTrap},         {62005, AttributeType::MitigateOfActor},
    {71201, AttributeType::MitigateOfActor},        {71202, AttributeType::EvadeProbability},
    {72101, AttributeType::MitigateOfActor},        {72102, AttributeType::MoveSpeedMultiplier},
    {72201, AttributeType::MitigateOfTrap},         {72202, AttributeType::MaxHealth},
};

TEST_F(ShippedWishesTest, WishesForAttributesRaiseThem) {
    for (const Raised& raised : Attributes) {
        SCOPED_TRACE(raised.Wish);
        Gameplay::GodWishAbility& wish = Grant(raised.Wish);
        const float with = ShippedStage::Has(*m_Hero, raised.Attribute);
        const float amount = wish.GetSourceVariable(wish.Configuration().VariableName0);
        EXPECT_GT(amount, 0);
        wish.DepriveAbility();
        EXPECT_NEAR(with - ShippedStage::Has(*m_Hero, raised.Attribute), amount, 1e-4f);
    }
}

const std::vector<SkillType> Blow{SkillType::NormalAttack}, Great{SkillType::SpecialAttack}, Dash{SkillType::Dash},
    OutOfDash{SkillType::DashNormalAttack, SkillType::DashSpecialAttack},
    Attacks{SkillType::NormalAttack, SkillType::SpecialAttack, SkillType::DashNormalAttack,
            SkillType::DashSpecialAttack};

struct Sharpened {
    int Wish;
    const std::vector<SkillType>& Skills;
    const char* Variable;
    std::size_t Step = 0;
};
const Sharpened Skills[] = {
    {51002, Attacks, "DamagePower"},   {51006, OutOfDash, "SkillSpeed"}, {52007, Attacks, "Range"},
    {52101, Blow, "DamagePower"},      {52201, Great, "DamagePower"},    {53002, Great, "DamagePower"},
    {53003, OutOfDash, "DamagePower"}, {53007, Attacks, "RetreatSpeed"}, {54101, Blow, "SkillSpeed"},
    {54201, Great, "SkillSpeed"},      {54301, Dash, "DashDistance"},    {61003, Blow, "Shots"},
    {62004, Attacks, "Range"},         {71101, Attacks, "DamagePower"},  {71102, Dash, "DashDistance"},
    {71103, Blow, "Pierce", 2},        {72103, Blow, "DamagePower"},
};

TEST_F(ShippedWishesTest, WishesForSkillsRaiseTheirVariables) {
    for (const Sharpened& sharpened : Skills) {
        SCOPED_TRACE(sharpened.Wish);
        Gameplay::GodWishAbility& wish = Grant(sharpened.Wish);
        m_Step = sharpened.Step;
        std::vector<float> with;
        for (const SkillType type : sharpened.Skills) with.push_back(Variable(type, sharpened.Variable));
        const float amount = wish.GetSourceVariable(wish.Configuration().VariableName0);
        EXPECT_GT(amount, 0);
        wish.DepriveAbility();
        for (std::size_t i = 0; i < with.size(); i++) {
            EXPECT_NEAR(with[i] - Variable(sharpened.Skills[i], sharpened.Variable), amount, 1e-4f) << i;
        }
    }
}

// Hits are rounded to whole points of damage, so a share that is too small changes nothing.
TEST_F(ShippedWishesTest, EachQualityAndLevelOfAWishForDamageRaisesAHit) {
    for (const int role : {Artemis, Felix}) {
        for (const Sharpened& sharpened : Skills) {
            const bool isOfGod = ShippedStage::Rows().GodWishByID.At(sharpened.Wish).GodType != Tables::GodType::None;
            if (!isOfGod || std::string_view(sharpened.Variable) != "DamagePower") continue;
            SCOPED_TRACE(fmt::format("wish {}, hero {}", sharpened.Wish, role));
            m_Hero = &m_Stage.Enter(role);
            ExpectEachStepToRaise(sharpened.Wish, [&] {
                float sum = 0;
                for (const SkillType type : sharpened.Skills) {
                    const std::size_t steps = type == SkillType::NormalAttack ? m_Hero->NormalAttacks.size() : 1;
                    for (m_Step = 0; m_Step < steps; m_Step++) {
                        sum += Engine::RoundHalfEven(Variable(type, "Damage") * Variable(type, "DamagePower"));
                    }
                }
                return sum;
            });
        }
    }
}

// A card can't promise more than all of it.
TEST_F(ShippedWishesTest, NoWishSparesMoreThanTheWholeDamage) {
    for (const Raised& raised : Attributes) {
        const bool isShare = raised.Attribute == AttributeType::MitigateOfActor ||
                             raised.Attribute == AttributeType::MitigateOfTrap ||
                             raised.Attribute == AttributeType::EvadeProbability;
        if (!isShare) continue;
        Gameplay::GodWishAbility& wish = Grant(raised.Wish);
        wish.SetQuality(int(wish.Configuration().QualityList.size()));
        wish.SetLevel(int(wish.Configuration().LevelList.size()));
        EXPECT_LT(wish.GetSourceVariable("Power"), 1) << raised.Wish;
    }
}

TEST_F(ShippedWishesTest, EachQualityAndLevelOfBronzeDisciplineSparesHealth) {
    m_Hero = &m_Stage.Enter(Felix);
    m_Stage.AddFoe({0, 0, 1.6f});
    ExpectEachStepToRaise(52001, [&] {
        float left = 0;
        for (const Tables::Skill& skill : ShippedStage::Rows().Skill) {
            if (skill.ID / 10000 != 3) continue;  // only monsters' skills
            m_Hero->Attribute().SetValue(AttributeType::CurrentHealth, 100);
            m_Stage.StrikeHero(skill.VariableValue0);
            left += ShippedStage::Has(*m_Hero, AttributeType::CurrentHealth);
        }
        return left;
    });
}

struct Replaced {
    int Wish;
    SkillType Type;
    std::vector<int> By;
};
const Replaced NewSkills[] = {
    {61001, SkillType::SpecialAttack, {11202}},       {61002, SkillType::SpecialAttack, {11203}},
    {62001, SkillType::SpecialAttack, {12202}},       {62002, SkillType::SpecialAttack, {12203}},
    {62003, SkillType::NormalAttack, {12104, 12105}},
};

TEST_F(ShippedWishesTest, WishesThatReplaceASkillBringTheNewOne) {
    for (const Replaced& replaced : NewSkills) {
        SCOPED_TRACE(replaced.Wish);
        Gameplay::GodWishAbility& wish = Grant(replaced.Wish);
        m_Stage.AddFoe({0, 0, 2.5f});
        for (std::size_t i = 0; i < replaced.By.size(); i++) {
            EXPECT_EQ(Skill(replaced.Type, i).ID, replaced.By[i]);
            m_Stage.Hits.clear();
            m_Stage.Perform(Skill(replaced.Type, i));
            EXPECT_THAT(m_Stage.Hits, testing::Contains(testing::Field(&ShippedStage::Hit::Ability, replaced.By[i])));
        }
        wish.DepriveAbility();
        EXPECT_NE(Skill(replaced.Type).ID, replaced.By[0]);
    }
}

struct Striking {
    int Wish;
    Event On;
    int Also = 0;       // another wish that this one needs to have an effect
    unsigned Hits = 1;  // the least number of hits
};
constexpr Striking Strikes[] = {
    {51004, Event::Wound},         {51005, Event::Death},   {51007, Event::Wound, 0, 2},    {51101, Event::Attack},
    {51201, Event::Special, 0, 2}, {51301, Event::Dash},    {51801, Event::Time},           {51901, Event::Reflect},
    {51902, Event::Dash},          {52901, Event::Reflect}, {53004, Event::Death},          {53201, Event::Special},
    {53301, Event::Dash, 0, 3},    {53801, Event::Time},    {53901, Event::Special, 53201}, {53902, Event::Dash},
};

TEST_F(ShippedWishesTest, WishesThatStrikeDoTheirDamage) {
    for (const Striking& striking : Strikes) {
        SCOPED_TRACE(striking.Wish);
        Gameplay::GodWishAbility& wish = Grant(striking.Wish);
        if (striking.Also != 0) Add(striking.Also);
        m_Stage.AddFoe({0, 0, 1.6f});
        for (const Engine::Vector3 place : {Engine::Vector3{1.2f, 0, 2}, {0, 0, 7}}) m_Stage.AddFoe(place);
        m_Stage.Hits.clear();
        Play(striking.On);
        m_Stage.World.Run(5);
        const float damage = wish.GetSourceVariable("Damage");
        const auto isIts = [&](const ShippedStage::Hit& hit) { return hit.Ability == wish.ID && hit.Damage == damage; };
        EXPECT_GE(std::ranges::count_if(m_Stage.Hits, isIts), striking.Hits);
    }
}

struct Attached {
    int Wish;
    Event On;
    int Buff;
    const char* Variable = "Duration";  // the variable that the buff gets from the wish
    bool OnFoe = false;
};
constexpr Attached Buffs[] = {
    {51902, Event::Dash, 44001, ""},
    {52006, Event::Fight, 42002},
    {52801, Event::Wound, 42001},
    {52902, Event::Dash, 42003},
    {53005, Event::Special, 43002, "Power"},
    {53006, Event::Fight, 43003, "Power"},
    {53101, Event::Attack, 43001, "Damage", true},
};

TEST_F(ShippedWishesTest, WishesThatGiveBuffsAttachThem) {
    for (const Attached& attached : Buffs) {
        SCOPED_TRACE(attached.Wish);
        const Gameplay::GodWishAbility& wish = Grant(attached.Wish);
        const MonsterActor& foe = m_Stage.AddFoe({0, 0, 1.6f});
        Play(attached.On);
        const BuffAbility* const buff =
            ShippedStage::Buff(attached.OnFoe ? static_cast<const Actor&>(foe) : *m_Hero, attached.Buff);
        ASSERT_NE(buff, nullptr);
        float value = 0;
        buff->Ability().GetVariable(attached.Variable, value);
        EXPECT_EQ(value, wish.GetSourceVariable(attached.Variable));
        const float duration = buff->Duration();
        EXPECT_TRUE(duration > 0 && duration < 10) << duration;
        m_Stage.World.Run(duration + 0.1f);
        EXPECT_EQ(ShippedStage::Buff(*m_Hero, attached.Buff), nullptr);
    }
}

// A buff that is given again replaces the first one, or does nothing, unless its row says that the times add up.
TEST_F(ShippedWishesTest, NoTwoWishesGiveTheSameBuff) {
    std::set<int> given;
    for (const Attached& attached : Buffs) {
        const bool addsUp =
            ShippedStage::Rows().BuffByID.At(attached.Buff).OverlayType == Tables::OverlayType::OverlayDuration;
        EXPECT_TRUE(addsUp || given.insert(attached.Buff).second) << attached.Wish;
    }
}

struct Descent {
    int Wish, Skill, FullSkill;
};
constexpr Descent Descents[] = {
    {51401, 21301, 21302}, {52401, 22301, 22302}, {53401, 23301, 23302}, {54401, 24301, 24302}};

TEST_F(ShippedWishesTest, GodlikeSkillsSpendEnergyAndDoTheirDamage) {
    for (const Descent& descent : Descents) {
        SCOPED_TRACE(descent.Wish);
        const float damage = Grant(descent.Wish).GetSourceVariable("Damage");
        m_Stage.AddFoe({0, 0, 2.5f});
        for (const bool full : {false, true}) {
            m_Stage.Hits.clear();
            const GodlikeDirector& godlike = m_Hero->Godlike();
            const float energy = full ? godlike.MaxEnergy() : godlike.EachSlotEnergy();
            m_Hero->Attribute().SetValue(AttributeType::GodEnergy, energy);
            EXPECT_TRUE(m_Hero->Godlike().Begin({}));
            EXPECT_EQ(godlike.CurrentEnergy(), 0);
            m_Stage.World.Run(5);
            const int skill = full ? descent.FullSkill : descent.Skill;
            const float power = ShippedStage::Rows().SkillByID.At(skill).VariableValue0;
            const auto strikes = [&](const auto& hit) {
                return hit.Ability == skill && std::abs(hit.Damage - damage * power) < 0.01f;
            };
            EXPECT_TRUE(std::ranges::any_of(m_Stage.Hits, strikes)) << skill;
        }
    }
}

TEST_F(ShippedWishesTest, GodlikeSkillsBeginDuringAnAttack) {
    for (const Descent& descent : Descents) {
        SCOPED_TRACE(descent.Wish);
        Grant(descent.Wish);
        m_Stage.AddFoe({0, 0, 2.5f});
        Play(Event::Attack);
        m_Hero->Attribute().SetValue(AttributeType::GodEnergy, m_Hero->Godlike().EachSlotEnergy());
        LocalPlayerInput& input = SystemController::LocalPlayerSystem->Input();
        input.Godlike(true);
        m_Stage.World.Frame();
        input.NormalAttack(true);
        m_Stage.World.Run(3);
        EXPECT_THAT(m_Stage.Hits, testing::Contains(testing::Field(&ShippedStage::Hit::Ability, descent.Skill)));
        input.ClearInput();
    }
}

TEST_F(ShippedWishesTest, WishesThatStrengthenOthersRaiseTheirDamage) {
    for (const auto& [wish, other] : {std::pair(51001, 51101), {53001, 53201}}) {
        const float amount = Grant(wish).GetSourceVariable("Amount");
        const Gameplay::GodWishAbility& raised = Add(other);
        m_Stage.AddFoe({0, 0, 1.6f});
        m_Stage.Hits.clear();
        Play(Event::Attack);
        Play(Event::Special);
        const float damage = raised.GetSourceVariable("Damage") + amount;
        EXPECT_THAT(m_Stage.Hits,
                    testing::Contains(testing::AllOf(testing::Field(&ShippedStage::Hit::Ability, other),
                                                     testing::Field(&ShippedStage::Hit::Damage, damage))));
    }
}

// The wishes 52201 and 52301.
TEST_F(ShippedWishesTest, ReflectingWishesReflectHits) {
    for (const int wish : {52201, 52301}) {
        SCOPED_TRACE(wish);
        Grant(wish);
        const MonsterActor& foe = m_Stage.AddFoe({0, 0, 1.6f});
        if (wish == 52201) {
            m_Hero->SkillDirector().Begin(m_Hero->SpecialAttack, {0, 0, 1});
            m_Stage.World.Run(0.35f);  // the skill acts now
        } else {
            m_Hero->Dash().Dash({0, 0, 1});
            m_Stage.World.Run(0.05f);
        }
        const float health = ShippedStage::Has(foe, AttributeType::CurrentHealth);
        m_Stage.StrikeHero();
        EXPECT_EQ(ShippedStage::Has(*m_Hero, AttributeType::CurrentHealth),
                  ShippedStage::Has(*m_Hero, AttributeType::MaxHealth));
        EXPECT_LT(ShippedStage::Has(foe, AttributeType::CurrentHealth), health);
    }
}

TEST_F(ShippedWishesTest, ADashAfterAWoundHeals) {
    constexpr float Wound = 20;
    const float part = Grant(54004).GetSourceVariable("Power");
    const float healed = ShippedStage::Has(*m_Hero, AttributeType::MaxHealth) - Wound * (1 - part);
    m_Stage.AddFoe({0, 0, 1.6f});
    Play(Event::Wound);
    m_Stage.World.Run(0.5f);
    Play(Event::Dash);
    EXPECT_EQ(ShippedStage::Has(*m_Hero, AttributeType::CurrentHealth), healed);
    Play(Event::Dash);
    EXPECT_EQ(ShippedStage::Has(*m_Hero, AttributeType::CurrentHealth), healed);
}

TEST_F(ShippedWishesTest, SpeedBecomesPower) {
    const float share = Grant(54801).GetSourceVariable("Power");
    const float speed = Add(54001).GetSourceVariable("Power");
    EXPECT_NEAR(Variable(SkillType::NormalAttack, "DamagePower"), 1 + share * speed, 1e-4f);
    EXPECT_NEAR(Variable(SkillType::DashSpecialAttack, "DamagePower"), 1 + share * speed, 1e-4f);
    m_Hero->Locomotion().SetMovementMultiplier(0.2f);
    EXPECT_EQ(Variable(SkillType::NormalAttack, "DamagePower"), 1) << "a slow hero isn't weaker";
}

TEST_F(ShippedWishesTest, NoWishIsLeftOut) {
    std::set<int> tested{51001, 53001, 52201, 52301, 54004, 54801};
    const auto add = [&](const auto& table) {
        for (const auto& row : table) tested.insert(row.Wish);
    };
    add(Attributes), add(Skills), add(NewSkills), add(Strikes), add(Buffs), add(Descents);
    for (const Tables::GodWish& row : ShippedStage::Rows().GodWish) {
        EXPECT_TRUE(tested.contains(row.ID)) << "none of the tables above tests the wish " << row.ID;
    }
}

}  // namespace
}  // namespace Ashvane
