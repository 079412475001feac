/*
 * Checks that names and numbers which lead nowhere are reported in abilities and tables. Building
 * the battlefield loads the data and logs two of the faults; CheckAbilities then collects the
 * others in a list. It is given only that list, so the field must be built before and still exist.
 * The paths count list entries from 0.
 */
#include "abilities/CheckAbilities.h"

#include <gmock/gmock.h>

#include "actors/Battlefield.h"

namespace Ashvane {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

TEST(CheckAbilitiesTest, MissingThingsThatAbilitiesNameAreReported) {
    // Ability 1 is sound and serves as a valid target for the role, the skill table and the first
    // entry of NewSkills. "$Lenght" must stay spelled differently from the variable "Length", or
    // its fault disappears.
    const TestAbilities abilities{
        .Assets = {R"({"kind": "Ability_InitiativeSkill", "ID": 1, "State": "Attack"})",
                   R"({"kind": "Ability_InitiativeSkill", "ID": 2, "State": "Somersault"})",
                   R"({"kind": "Ability_TimeDriven", "ID": 3, "OnStart": [
                       {"kind": "AbilityAction_AttachBuff", "BuffID": 98},
                       {"kind": "AbilityAction_PlayAudio", "Audio": "AU_Nothing"}]})",
                   R"({"kind": "Ability_Passivity", "ID": 4, "Variables": [{"Name": "Power"}]})",
                   R"({"kind": "Ability_Passivity", "ID": 5, "Passivity": [
                       {"kind": "AbilityPassivity_ModifySkill", "SkillType": "NormalAttack", "NewSkills": [1, 97]}]})",
                   R"({"kind": "Ability_Passivity", "ID": 7, "Variables": ["Length"], "Duration": "$Lenght"})",
                   R"({"kind": "Ability_NotifyDriven", "ID": 8, "Listener": {"Callbacks": []}})",
                   R"({"kind": "Ability_NotifyDriven", "ID": 9, "Listener": {
                       "Verifier": {"kind": "AbilityNotifyVerifier_SkillEnd"}}})"},
        .Skills = {{.ID = 1}, {.ID = 2}},
        .Buffs = {{.ID = 3}, {.ID = 5}, {.ID = 8}, {.ID = 7, .VariableName0 = "Length", .VariableName1 = "Height"}},
        .Role = {.Res = "Hero", .SpecialAttackAbility = 1}};
    Battlefield field(0.2f, abilities);
    const std::vector<std::string> lines = field.World.Lines();
    // The line is searched for a part only, since the log may hold more text and other lines.
    EXPECT_THAT(lines, Contains(HasSubstr("/OnStart/1/Audio: there is no asset \"AU_Nothing\"")));
    EXPECT_THAT(lines, Contains(HasSubstr("/Variables/0: a variable without GUID")));
    Engine::Faults faults;
    CheckAbilities(faults);
    // The list must match completely, in whatever order, so a needless report fails the test as
    // well. Buff 7 shows this: its name "Length" exists and passes, "Height" doesn't and is
    // reported.
    EXPECT_THAT(faults.Texts,
                UnorderedElementsAre(
                    "2: /State: the figure that performs it has no state \"Somersault\"",
                    "3: /OnStart/0/BuffID: there is no buff 98", "5: /Passivity/0/NewSkills/1: there is no skill 97",
                    "7: /Duration: the ability 7 has no variable \"Lenght\"", "8: /Listener/Verifier: it is missing",
                    "9: /ID: no wish, buff, skill or dash has this number",
                    "9: /Listener/Verifier/ValidSkillTypes: it is empty, so nothing ever "
                    "fits",
                    "tables: buff 7: the ability 7 has no variable \"Height\""));
}

}  // namespace
}  // namespace Ashvane
