/*
 * Checks how a World starts on a content folder with a catalogue and scene files, which are
 * written before the first World reads them. The objects of First appear within a few frames,
 * while a scene asked for through OpenScenes waits until the function given to TellWhenReady says
 * yes and then joins them. A second World on the same folder shows that a bare scene opens without
 * First.
 */
#include "engine/app/Start.h"

#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/files/Files.h"
#include "engine/scene/Objects.h"
#include "support/FreshFolder.h"

namespace Ashvane::Engine {
namespace {

bool gameIsReady = false;

TEST(Start, TheFirstScenesObjectsStayAndTheWantedSceneWaitsForTheGame) {
    const FreshFolder folder;
    const auto write = [&](const std::string& name, std::string_view text) {
        ASSERT_TRUE(Files::Write(folder.Path() + "/" + name, text).Good);
    };
    write("project.json", R"({ "layers": ["Default"], "firstScene": "First" })");
    write("First.json", R"({ "objects": [ { "name": "Game" } ] })");
    write("Room.json", R"({ "objects": [ { "name": "Floor" } ] })");
    write("Bare.json", R"({ "bare": true, "objects": [ { "name": "Alone" } ] })");
    write("catalogue.json", R"([ { "address": "First", "kind": "scene", "file": "First.json" },
        { "address": "Room", "kind": "scene", "file": "Room.json" },
        { "address": "Bare", "kind": "scene", "file": "Bare.json" } ])");
    {
        World world(folder.Path());
        TellWhenReady([] { return gameIsReady; });
        EXPECT_EQ(SceneNamed("rOOM"), "Room");
        EXPECT_EQ(SceneNamed(""), "");
        EXPECT_EQ(SceneNamed("Rome"), std::nullopt) << "which is logged";
        OpenScenes("Room");
        world.Frames(5);
        EXPECT_NE(FindRoot("Game"), nullptr);
        EXPECT_EQ(FindRoot("Floor"), nullptr);
        gameIsReady = true;
        world.Frames(5);
        // Game has to be there still, since Room is added to First and doesn't replace it.
        EXPECT_TRUE(FindRoot("Game") != nullptr && FindRoot("Floor") != nullptr);
    }
    World world(folder.Path());
    OpenScenes("Bare");
    world.Frames(5);
    EXPECT_TRUE(FindRoot("Game") == nullptr && FindRoot("Alone") != nullptr);
}

}  // namespace
}  // namespace Ashvane::Engine
