/*
 * Checks the reports on blows that contradict themselves, such as strikes after the end of a
 * skill, floods of bullets or marks that don't match the hit. The abilities are put together from
 * JSON fragments, and table rows fill some of their variables. CheckBlows looks at them after the
 * field is built. Abilities 4 and 7 are counterexamples that must stay unreported.
 */
#include "abilities/CheckBlows.h"

#include <gmock/gmock.h>

#include "actors/Battlefield.h"

namespace Ashvane {
namespace {

// Only the tail of an ability: the caller opens the object, and the last brace here closes it.
std::string Shoot(const std::string& emitter) {
    return R"("MomentActions": [{"Action": {"kind": "AbilityAction_CreateBullet", "TargetFilter": ["Player"],
                "Emitter": )" +
           emitter + "}}]}";
}

// The mark reaches 2 metres, the hit 1.5 metres times `Range`.
std::string Strike(int id) {
    // The row decides the outcome: a Range of 1 gives 1.5 m, within the mark, while 2 gives 3 m,
    // which goes beyond it.
    return R"({"kind": "Ability_InitiativeSkill", "Variables": ["Range"], "MomentActions": [
                {"Action": {"kind": "AbilityAction_PlayVFX", "VFX": "Mark", "EndWithSkill": true}},
                {"Action": {"kind": "AbilityAction_DamageDetect", "TargetFilter": ["Player"], "DamageDetector":
                    {"kind": "DamageDetector_Circle", "Radius": 1.5, "DamageRangeScale": "$Range"}}}], "ID": )" +
           std::to_string(id) + "}";
}

// An empty condition fits the damage that the answer itself deals, so ability 6 would call itself
// without end. Ability 7 demands a tag that its own damage doesn't name.
std::string Answer(int id, const std::string& to) {
    return R"({"kind": "Ability_NotifyDriven", "Listener": {"Verifier": {"kind": "AbilityNotifyVerifier_MakeDamage",
                "Verifiers": [{)" +
           to +
           R"(}]}, "Callbacks": [{"kind": "AbilityAction_ApplyDamage", "Target": "Target", "Damage": 1}]}, "ID": )" +
           std::to_string(id) + "}";
}

TEST(CheckBlowsTest, BlowsThatCantHappenAsWrittenAreReported) {
    const std::string skill = R"({"kind": "Ability_InitiativeSkill", "ID": )";
    // The blow at 1 s falls exactly on the end of the skill and is allowed; the one at 1.1 s is
    // too late. The first blow also lacks a target filter, which is a fault of its own.
    const std::string late = R"(8, "Duration": 1, "MomentActions": [
        {"AtTimeMoment": 1, "Action": {"kind": "AbilityAction_DamageDetect"}}, {"AtTimeMoment": 1.1}]})";
    // The limit applies to numbers written directly, as in ability 2, and to those from a
    // variable: the 300 shots of ability 3 stand only in its table row.
    Battlefield field(
        0.2f, {.Assets = {skill + R"(1, "Duration": 1, "ActingTime": [0.2, 1.2]})",
                          skill + "2, " + Shoot(R"({"EmitScatteringCount": 1000000})"),
                          skill + R"(3, "Variables": ["Shots"], )" + Shoot(R"({"EmitCount": "$Shots"})"), Strike(4),
                          Strike(5), Answer(6, ""), Answer(7, R"("DamageTag": ["FireBall"])"), skill + late},
               .Skills = {{.ID = 3, .VariableName0 = "Shots", .VariableValue0 = 300},
                          {.ID = 4, .VariableName0 = "Range", .VariableValue0 = 1},
                          {.ID = 5, .VariableName0 = "Range", .VariableValue0 = 2}}});
    Engine::Faults faults;
    CheckBlows(faults);
    // Any further report would fail the comparison, so it also proves that 4 and 7 raise none.
    EXPECT_THAT(faults.Texts, testing::UnorderedElementsAre(
                                  "1: /ActingTime: the skill ends before, after 1 s",
                                  "2: /MomentActions/0/Action/Emitter/EmitScatteringCount: 1000000 is more than a "
                                  "fight can bear, which is 200",
                                  "3: /MomentActions/0/Action/Emitter/EmitCount: 300 is more than a fight can bear, "
                                  "which is 200",
                                  "5: /MomentActions: the mark on the ground reaches 2.0 m ahead, the blow 3.0 m",
                                  "6: /Listener/Callbacks: the ability answers its own damage without end",
                                  "8: /MomentActions/0/Action/TargetFilter: without it nobody is hit",
                                  "8: /MomentActions/1/AtTimeMoment: the skill ends before, after 1 s"));
}

}  // namespace
}  // namespace Ashvane
