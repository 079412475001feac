/*
 * Runs the content check on the fighters of the battlefield. Their content as written must pass,
 * and after two assets are spoiled each broken rule must be named in a text of its own.
 */
#include "actors/CheckFigures.h"

#include <gmock/gmock.h>

#include <fstream>

#include "actors/Battlefield.h"

namespace Ashvane {
namespace {

using testing::HasSubstr;
using testing::UnorderedElementsAre;

// Makes a new world on each call, so files that were changed since the last call are read afresh.
std::vector<std::string> Mistakes(const Fighters& content) {
    const GameWorld world(content.Path(), {AddCoreKinds, AddEffectKinds, AddCombatKinds, AddActorKinds, AddAbilityKinds,
                                           AddUIKinds, AddLevelKinds});
    Engine::Faults faults;
    CheckFigures(faults);
    return faults.Texts;
}

TEST(CheckFiguresTest, FightersNeedTheirPartsAndStatesThatEnd) {
    Fighters content(0.2f, {});
    EXPECT_THAT(Mistakes(content), testing::IsEmpty());
    // Birth and Relive now lead into a Hurt that loops without end, Death has no next state, and
    // the StateCallback behaviour is gone. The temporary stream closes at the end of the
    // statement, so the file is complete before the check.
    std::ofstream(content.Path() + "/Machine") << R"({"layers": [{"entry": "Birth", "states": {
        "Birth": {"length": 1, "tracks": [], "next": "Hurt"}, "Hurt": {"loop": true, "length": 1, "tracks": []},
        "Relive": {"length": 1, "tracks": [], "next": "Hurt"}, "Death": {"length": 1, "tracks": []}}}]})";
    std::ofstream(content.Path() + "/Hero") << R"({"layer": "Monster", "components": [
        {"kind": "CharacterController"}, {"kind": "Animator", "Machine": "Machine"}, {"kind": "DamageTaker"}]})";
    // Exactly five faults are expected, two for the hero and three for the machine; one more would
    // fail the test as well.
    EXPECT_THAT(Mistakes(content),
                UnorderedElementsAre(HasSubstr("\"Player\""), HasSubstr("PlayerActor"), HasSubstr("\"Hurt\""),
                                     HasSubstr("\"Death\""), HasSubstr("StateCallback")));
}

}  // namespace
}  // namespace Ashvane
