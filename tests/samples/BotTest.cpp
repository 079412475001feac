#include "samples/bot/Bot.h"

#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/scene/Objects.h"

namespace Ashvane {
namespace {

TEST(BotTest, AWholeRunLeadsFromTheTitleToTheWardenAndBack) {
    Engine::World world("content", GameFolders());
    Engine::OpenScenes("");
    Engine::SceneObject& object = Engine::CreateObject("Bot");
    Engine::Persist(object);
    Bot& bot = object.Add<Bot>();
    bot.Strong = true;
    for (int frame = 0; frame < 60'000 && bot.RunsDone() == 0 && bot.Stuck().empty(); frame++) world.Frame();
    EXPECT_EQ(bot.Stuck(), "");
    EXPECT_EQ(bot.RunsDone(), 1);
}

}  // namespace
}  // namespace Ashvane
