/*
 * Checks in which order systems start, and that each world keeps a set of its own. A system
 * scheduled with others to wait for starts when the last of them reports that its start is
 * finished. SlowSystem leaves that report to the test, which makes the moment visible in a string
 * that the systems share.
 */
#include "core/systems/SystemController.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

// Finishes its start when the test calls `Finish`, and notes its steps.
class SlowSystem : public SystemBase {
public:
    SlowSystem(std::string name, std::string& book) : m_Name(std::move(name)), m_Book(book) {}
    void Finish() {
        m_Book += m_Name + " finished ";
        StartFinish();
    }

protected:
    void Start() override { m_Book += m_Name + " starts "; }

private:
    std::string m_Name;
    std::string& m_Book;
};

class ScheduleTest : public testing::Test {
protected:
    Engine::WorldState m_State;
    std::string m_Book;
    SlowSystem m_A{"A", m_Book}, m_B{"B", m_Book}, m_C{"C", m_Book};
    // Empties the string as well, so a comparison sees just the steps since the one before.
    std::string Told() { return std::exchange(m_Book, ""); }
};

TEST_F(ScheduleTest, ASystemStartsOnceWhenTheLastThatItWaitsForIsDone) {
    m_A.Schedule({});
    m_B.Schedule({});
    SystemBase* const both[] = {&m_A, &m_B};
    m_C.Schedule(both);
    EXPECT_EQ(Told(), "A starts B starts ");
    m_B.Finish();
    EXPECT_EQ(Told(), "B finished ");
    m_A.Finish();
    EXPECT_EQ(Told(), "A finished C starts ");
    m_A.Finish();  // a second report starts no system again
    EXPECT_EQ(Told(), "A finished ");

    SlowSystem late("L", m_Book);
    // Both are finished already, so the start happens inside Schedule.
    late.Schedule(both);
    EXPECT_EQ(Told(), "L starts ");
    m_A.End();
    EXPECT_FALSE(m_A.StartFinished());
}

struct Witness : Engine::Tracked {
    int Exits = 0;
    void SeeExit() { Exits++; }
};

TEST(SystemControllerTest, ARefusedPatchStopsNothing) {
    GameWorld world;
    auto patch = std::make_unique<Engine::BytesAsset>();
    patch->Bytes = "nonsense";
    Engine::PerWorld<Engine::AssetStore>().Put(std::string(AddressDefine::HotfixPatch), std::move(patch));
    SystemController::ScheduleAllSystem();
    world.Frame();
    EXPECT_FALSE(SystemController::HotfixSystem->StartFinished());
    world.Frame();
    // A refused patch still finishes the start; otherwise systems that wait for this one would
    // never begin.
    EXPECT_TRUE(SystemController::HotfixSystem->StartFinished());
    EXPECT_THAT(world.Lines(), testing::Contains("The game runs without its patch: the patch is cut off"));
}

TEST(SystemControllerTest, EachWorldHasItsOwnSystemsAndTheyEndTogether) {
    GameWorld first;
    // Kept to compare addresses, because the same name leads to another system when another world
    // is current.
    TaskSystem& tasks = *SystemController::TaskSystem;
    Witness witness;
    {
        GameWorld second;
        EXPECT_NE(&*SystemController::TaskSystem, &tasks);
        SystemController::AllSystemExit().Add(Engine::Bind<&Witness::SeeExit>(witness));
        SystemController::ExitAll();
        SystemController::ExitAll();
        // Raising the event keeps its receivers, so the second ExitAll is heard too.
        EXPECT_EQ(witness.Exits, 2);
    }
    // The inner world is gone here, and the outer one is current again.
    EXPECT_EQ(&*SystemController::TaskSystem, &tasks);
}

}  // namespace
}  // namespace Ashvane
