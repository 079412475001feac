#include "app/Launch.h"

#include <gmock/gmock.h>

#include "app/GameSystems.h"
#include "data/ArchiveSystem.h"
#include "data/tables/TableWriter.h"
#include "engine/loop/Time.h"
#include "support/GameWorld.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

struct Witness : Engine::Tracked {
    int AllFinished = 0;
    bool ArchiveWasDone = false;
    void SeeAll() { AllFinished++; }
    void SeeTask(SystemBase&) {  // subscribed last, so the systems that wait for this event have received it already
        ArchiveWasDone = SystemController::ArchiveSystem->StartFinished();
    }
};

TEST(LaunchTest, TheFirstSceneStartsEverythingOnceAndAsksForTheLogin) {
    Engine::SmallContent content;
    content.Add("TableData", "bytes", Tables::TableWriter().Take());
    GameWorld world(content.Path(), {AddCoreKinds, AddGameSystems});
    Witness witness;
    SystemController::AllSystemFinished().Add(Engine::Bind<&Witness::SeeAll>(witness));
    Engine::CreateObject("Launch").Add<Launch>();
    EXPECT_FALSE(SystemController::Started());
    world.Frame();
    EXPECT_FALSE(SystemController::HotfixSystem->StartFinished());
    EXPECT_FALSE(SystemController::TaskSystem->StartFinished());
    world.Frames(3);
    EXPECT_TRUE(SystemController::Started());
    EXPECT_EQ(witness.AllFinished, 1);
    EXPECT_EQ(Engine::Time::TargetFrameRate(), 30);
    EXPECT_THAT(world.Lines(), testing::Contains("There is no screen \"Login\""));
}

TEST(LaunchTest, TheArchiveStartsInsideTheReportOfTheTasks) {
    GameWorld world({}, {AddCoreKinds, AddGameSystems});
    Witness witness;
    SystemController::ScheduleAllSystem();
    SystemController::TaskSystem->StartFinishEvent.Add(Engine::Bind<&Witness::SeeTask>(witness));
    world.Frame();
    EXPECT_TRUE(witness.ArchiveWasDone);
}

}  // namespace
}  // namespace Ashvane
