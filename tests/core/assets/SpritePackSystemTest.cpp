/*
 * Checks that pictures named by a catalogue reach the pack of the running world. The catalogue is
 * handed to the world's asset store before the systems are scheduled, and frames then carry the
 * loading forward.
 */
#include "core/assets/SpritePackSystem.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/files/Files.h"
#include "engine/render/Sprite.h"
#include "support/FreshFolder.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

TEST(SpritePackSystemTest, PicturesUnderTheLabelAreFoundByTheirNamesOnceTheyAreThere) {
    const Engine::FreshFolder folder;
    ASSERT_TRUE(Engine::Files::Copy(ASHVANE_CONTENT "/resources/circle.png", folder / "Zeus_symbol.png").Good);
    std::ofstream(folder / "catalogue.json") << R"([
        {"address": "Icon", "kind": "sprite", "file": "Zeus_symbol.png", "labels": ["DynamicSprite"]}])";
    GameWorld world;
    Engine::Faults faults;
    Engine::PerWorld<Engine::AssetStore>().AddCatalogue(Engine::Catalogue::Read(folder.Path(), faults));
    SpritePackSystem& pack = *SystemController::SpritePackSystem;
    SystemController::ScheduleAllSystem();
    world.Frame();
    EXPECT_TRUE(pack.StartFinished());
    // A finished start does not mean that the pictures are there: the lookup gives null until a
    // later frame has brought them in.
    EXPECT_EQ(pack.GetSprite("Zeus_symbol"), nullptr);
    world.Frame();
    ASSERT_NE(pack.GetSprite("Zeus_symbol"), nullptr);
    EXPECT_GT(pack.GetSprite("Zeus_symbol")->Size().x, 0);
    // Names are compared with their case.
    EXPECT_EQ(pack.GetSprite("zeus_symbol"), nullptr);
}

}  // namespace
}  // namespace Ashvane
