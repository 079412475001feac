#include "core/systems/SystemController.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Launch.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/HotfixSystem.h"
#include "core/time/TaskSystem.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/tables/TableWriter.h"
#include "engine/loop/Time.h"
#include "support/GameWorld.h"
#include "support/SmallContent.h"
#include "ui/ViewSystem.h"

namespace Ashvane {
namespace {

using Engine::Bind;

// Finishes its start only when told to, and writes down what happens.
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
    m_A.Finish();  // reports twice: nobody starts again
    EXPECT_EQ(Told(), "A finished ");

    SlowSystem late("L", m_Book);
    late.Schedule(both);
    EXPECT_EQ(Told(), "L starts ");
    m_A.End();
    EXPECT_FALSE(m_A.StartFinished());
}

struct Witness : Engine::Tracked {
    int AllFinished = 0, Exits = 0;
    bool ArchiveWasDone = false;
    void SeeAll() { AllFinished++; }
    void SeeExit() { Exits++; }
    void SeeTask(SystemBase&) {  // subscribed after the dependents, so they have been told
        ArchiveWasDone = SystemController::ArchiveSystem->StartFinished();
    }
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
    EXPECT_TRUE(SystemController::HotfixSystem->StartFinished());
    EXPECT_THAT(world.Lines(), testing::Contains("The game runs without its patch: the patch is cut off"));
}

TEST(SystemControllerTest, EachWorldHasItsOwnSystemsAndTheyEndTogether) {
    GameWorld first;
    TaskSystem& tasks = *SystemController::TaskSystem;
    Witness witness;
    {
        GameWorld second;
        EXPECT_NE(&*SystemController::TaskSystem, &tasks);
        SystemController::AllSystemExit().Add(Bind<&Witness::SeeExit>(witness));
        SystemController::ExitAll();
        SystemController::ExitAll();
        EXPECT_EQ(witness.Exits, 2);
    }
    EXPECT_EQ(&*SystemController::TaskSystem, &tasks);
}

}  // namespace
}  // namespace Ashvane
