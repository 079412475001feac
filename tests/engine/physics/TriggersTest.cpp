/*
 * Checks when triggers report that a character comes or goes. Zones are trigger boxes with a
 * witness that writes each report into a shared log, and a test moves, disables or destroys things
 * between calls of Step. Step first starts new components, then lets Physics report, and returns
 * the log while emptying it, so each expectation covers what happened since the one before.
 */
#include <gmock/gmock.h>

#include <fmt/format.h>

#include "engine/base/PerWorld.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Passes.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TriggerReportsTest : public testing::Test {
protected:
    // Log has to be set before the first report, as Note writes through it without a check.
    class Witness : public Component {
    public:
        std::vector<std::string>* Log = nullptr;
        std::function<void()> React;

    protected:
        void OnTriggerEnter(Collider& other) override { Note("enters", other); }
        void OnTriggerExit(Collider& other) override { Note("leaves", other); }

    private:
        void Note(const char* what, Collider& other) {
            Log->push_back(fmt::format("{} {} {}", other.Object().Name, what, Object().Name));
            // React runs last, after the line is in the log, because it may destroy the other
            // object; nothing here uses that object afterwards.
            if (React) React();
        }
    };

    Witness& AddZone(std::string name, Vector3 position) {
        SceneObject& object = CreateObject(std::move(name));
        object.GetTransform().SetPosition(position);
        auto& box = object.Add<BoxCollider>();
        // With its centre at height 1, a zone reaches from the ground to 2, where the figures
        // stand.
        box.Size = {2, 2, 2};
        box.IsTrigger = true;
        auto& witness = object.Add<Witness>();
        witness.Log = &m_Log;
        return witness;
    }
    static CharacterController& AddFigure(std::string name, Vector3 position) {
        SceneObject& object = CreateObject(std::move(name));
        object.GetTransform().SetPosition(position);
        return object.Add<CharacterController>();
    }
    std::vector<std::string> Step() {
        // The order matters: a component that hasn't been started yet gets no reports.
        PerWorld<Passes>().RunStarts();
        Physics::ReportTriggers();
        return std::exchange(m_Log, {});
    }

private:
    WorldState m_World;
    std::vector<std::string> m_Log;
};

TEST_F(TriggerReportsTest, CharactersComeOnceAndExitsFirst) {
    AddZone("Trap", {0, 1, 0});
    AddZone("Door", {6, 1, 0});
    CharacterController& hero = AddFigure("Hero", {10, 0, 0});
    EXPECT_THAT(Step(), IsEmpty());
    hero.GetTransform().SetPosition({6, 0, 0});
    EXPECT_THAT(Step(), ElementsAre("Hero enters Door"));
    EXPECT_THAT(Step(), IsEmpty());
    CharacterController& wolf = AddFigure("Wolf", {0, 0, 0});
    hero.GetTransform().SetPosition({0, 0, 0});
    EXPECT_THAT(Step(), ElementsAre("Hero leaves Door", "Hero enters Trap", "Wolf enters Trap"));
    wolf.GetTransform().SetPosition({6, 0, 0});
    hero.GetTransform().SetPosition({6, 0, 0});
    // The wolf was moved first, but the hero is older and is reported first. All exits come before
    // any enter, even across different triggers.
    EXPECT_THAT(Step(), ElementsAre("Hero leaves Trap", "Wolf leaves Trap", "Hero enters Door", "Wolf enters Door"));
}

TEST_F(TriggerReportsTest, ATriggerThatIsEnabledAgainReportsANewEnterWithoutAnExit) {
    Component& zone = AddZone("Trap", {0, 1, 0});
    CharacterController& hero = AddFigure("Hero", {});
    EXPECT_THAT(Step(), ElementsAre("Hero enters Trap"));
    zone.Object().SetActive(false);
    // Disabling the trigger forgets who was inside and sends no exit, so enabling it brings a new
    // enter. The same goes for the hero below, though no step lies between the two changes.
    EXPECT_THAT(Step(), IsEmpty());
    zone.Object().SetActive(true);
    EXPECT_THAT(Step(), ElementsAre("Hero enters Trap"));
    hero.SetEnabled(false);
    hero.SetEnabled(true);
    EXPECT_THAT(Step(), ElementsAre("Hero enters Trap"));
    DestroyNow(hero.Object());
    EXPECT_THAT(Step(), IsEmpty());
}

TEST_F(TriggerReportsTest, TwoTriggersAndTwoCharactersAreNone) {
    AddZone("Trap", {0, 1, 0});
    AddZone("Bullet", {0, 1, 0});
    EXPECT_THAT(Step(), IsEmpty());
    SceneObject& solid = CreateObject("Crate");
    // The crate reaches up to 0.5 and so into both zones, but without a character it causes no
    // report.
    solid.Add<BoxCollider>();
    EXPECT_THAT(Step(), IsEmpty());
}

TEST_F(TriggerReportsTest, DisablingOneSideDuringAReportEndsItsFurtherReports) {
    Witness& first = AddZone("First", {0, 1, 0});
    Witness& second = AddZone("Second", {0, 1, 0});
    AddZone("Third", {0, 1, 0});
    CharacterController& hero = AddFigure("Hero", {});
    // This runs in the middle of the reports: Second is due next and must be dropped, while Third
    // still gets its turn.
    first.React = [&] { second.Object().SetActive(false); };
    EXPECT_THAT(Step(), ElementsAre("Hero enters First", "Hero enters Third"));
    // Third would report an exit as well, but the hero is gone by then.
    first.React = [&] { DestroyNow(hero.Object()); };
    hero.GetTransform().SetPosition({10, 0, 0});
    EXPECT_THAT(Step(), ElementsAre("Hero leaves First"));
}

TEST_F(TriggerReportsTest, NewcomersWaitUntilTheyHaveStarted) {
    AddFigure("Hero", {});
    EXPECT_THAT(Step(), IsEmpty());
    AddZone("Bomb", {0, 1, 0});
    // Without RunStarts the bomb hasn't started here. The log is emptied only by Step, so the
    // single line below stands for both calls.
    Physics::ReportTriggers();
    EXPECT_THAT(Step(), ElementsAre("Hero enters Bomb"));
}

}  // namespace
