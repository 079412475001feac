/*
 * Checks what the content check reports and what it lets pass. One test writes a small content
 * folder with two catalogues and looks for lines about files that no catalogue names, the other
 * adds a check of its own to a world with a single asset.
 */
#include "engine/app/CheckContent.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/app/World.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Template.h"
#include "engine/files/Files.h"
#include "support/FreshFolder.h"

namespace Ashvane::Engine {
namespace {

TEST(CheckContent, AFileThatAnotherReplacesIsntForgotten) {
    const FreshFolder folder;
    const auto write = [&](const std::string& name, std::string_view text) {
        ASSERT_TRUE(Files::Write(folder.Path() + "/" + name, text).Good);
    };
    std::filesystem::create_directory(folder.Path() + "/sounds");
    write("project.json", R"({ "layers": ["Default"], "firstScene": "First" })");
    write("First.json", R"({ "objects": [] })");
    write("catalogue.json", R"([ { "address": "First", "kind": "scene", "file": "First.json" },
        { "address": "Bell", "kind": "text", "file": "sounds/LouderBell.txt" } ])");
    write("sounds/catalogue.json", R"([ { "address": "Bell", "kind": "text", "file": "Bell.txt" } ])");
    for (const char* const file : {"sounds/Bell.txt", "sounds/LouderBell.txt", "sounds/Lost.txt"}) write(file, "");
    // Takes the folder as its content, so the catalogues and files are written before.
    const World world(folder.Path());
    CheckContent({});
    EXPECT_THAT(world.Lines(), testing::Contains("sounds/Lost.txt: no catalogue names it"));
    // This part of a name fits Bell.txt and LouderBell.txt alike. Both are named by a catalogue,
    // so neither may be reported, although they share one address.
    EXPECT_THAT(world.Lines(), testing::Not(testing::Contains(testing::HasSubstr("Bell.txt"))));
}

// Objects are copied by writing and reading them again.
TEST(CheckContent, AMistakeIsOnlyReportedForItsFile) {
    World world;
    PerWorld<AssetStore>().Put("Bell", std::make_unique<TextAsset>());
    AddContentCheck([](Faults& faults) {
        // The address belongs to a text, not to a template, but the value comes from code instead
        // of a content file. The check must still pass.
        AddressOf<Template> copied;
        Read(Json("Bell"), copied, faults);
    });
    EXPECT_TRUE(CheckContent({})) << testing::PrintToString(world.Lines());
}

}  // namespace
}  // namespace Ashvane::Engine
