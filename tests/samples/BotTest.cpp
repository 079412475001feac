#include "samples/bot/Bot.h"

#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/scene/Objects.h"
#include "plugins/rules/AdLogicManager.h"
#include "samples/bot/BotOrder.h"

namespace Ashvane {
namespace {

constexpr float FrameTime = 1.0f / 30;  // seconds, as on a phone

Bot& AddBot() {
    Engine::OpenScenes("");
    Engine::SceneObject& object = Engine::CreateObject("Bot");
    Engine::Persist(object);
    return object.Add<Bot>();
}

TEST(BotTest, ADeathBeforeTheWardenIsntCountedAsAVictory) {
    Engine::World world("content", GameFolders());
    const Bot& bot = AddBot();
    BotOrder order;
    order.Room = 40401;
    order.Take();
    for (int frame = 0; frame < 20'000 && bot.RunsDone() == 0 && bot.Stuck().empty(); frame++) world.Frame(FrameTime);
    EXPECT_EQ(bot.RunsDone(), 1) << bot.Stuck();
    EXPECT_EQ(SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime, 0);
}

TEST(BotTest, WithoutAVideoForAnotherLifeTheRunEnds) {
    Engine::World world("content", GameFolders());
    Bot& bot = AddBot();
    bot.Dodges = true;
    BotOrder order;
    order.Room = 40401;
    order.Take();
    for (int frame = 0; frame < 20'000 && bot.RunsDone() == 0 && bot.Stuck().empty(); frame++) {
        Halvexkit::AdLogicManager::Instance().Player = nullptr;
        world.Frame(FrameTime);
    }
    EXPECT_EQ(bot.RunsDone(), 1) << bot.Stuck();
}

TEST(BotTest, AWholeRunLeadsFromTheTitleToTheWardenAndBack) {
    Engine::World world("content", GameFolders());
    Bot& bot = AddBot();
    bot.Strong = true;
    for (int frame = 0; frame < 60'000 && bot.RunsDone() == 0 && bot.Stuck().empty(); frame++) world.Frame(FrameTime);
    EXPECT_EQ(bot.Stuck(), "");
    EXPECT_EQ(bot.RunsDone(), 1);
    EXPECT_EQ(SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime, 1);
}

}  // namespace
}  // namespace Ashvane
