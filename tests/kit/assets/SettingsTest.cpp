#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/app/World.h"
#include "engine/files/Files.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/settings/AssetConfigPrototype.h"
#include "support/FreshFolder.h"

namespace Halvexkit::Asset {
namespace {

using testing::ElementsAre;

TEST(AssetSettingsTest, AGroupListsTheBundlesThatShipWithTheApp) {
    const BundleGroup group{
        .Paths = {{.Path = "UI/Main", .InInitialPacket = true},
                  {.Path = "Fx"},
                  {.Path = "Lib/A", .InInitialPacket = true, .FromOutside = true, .PathOutside = "Icons/A"}}};
    EXPECT_THAT(group.GetInInitialPacketPaths(true), ElementsAre("ui/main"));
    EXPECT_THAT(group.GetInInitialPacketPaths(false), ElementsAre("lib/a"));
    EXPECT_THAT(group.GetBundlePaths(true), ElementsAre("UI/Main", "Fx"));
    EXPECT_TRUE(group.IsInInitialPacket("ui/main.ab"));
    EXPECT_FALSE(group.IsInInitialPacket("UI/Main.ab"));
    EXPECT_ANY_THROW(group.IsInInitialPacket("ab"));
    EXPECT_EQ(group.GetBundleByPathOutside("icons/a.ab"), &group.Paths[2]);
}

class PatternsTest : public testing::Test {
protected:
    PatternsTest() { std::filesystem::current_path(Disk.Path()); }
    ~PatternsTest() override { std::filesystem::current_path(Before); }

    static void Fill(const std::string& folder, const std::string& file = "a.png") {
        EXPECT_TRUE(Engine::Files::Write("Assets/Export/" + folder + "/" + file, "x").Good);
    }

    Engine::World World;
    Engine::FreshFolder Disk;
    const std::filesystem::path Before = std::filesystem::current_path();
};

TEST_F(PatternsTest, PatternsOfFoldersBecomeBundles) {
    for (const char* const folder :
         {"UI/Main", "UI/Shop", "UI/Event", "Chapter/1/Rooms", "Chapter/2/Rooms", "Lib/Icons"}) {
        Fill(folder);
    }
    Fill("UI/Empty", ".hidden");
    AssetConfigPrototype prototype;
    prototype.Groups = {{.GroupName = "New",
                         .Paths = {{.Path = "UI/Main", .InInitialPacket = true},
                                   {.Path = "UI/.*"},
                                   {.Path = "Chapter\\/[0-9]\\/Rooms"},
                                   {.Path = "Lib/.*", .FromOutside = true, .PathOutside = "shared/{0}"}}}};
    AssetConfigController controller;
    controller.ActivityResPaths = {"UI/Event"};
    controller.Groups = {{.GroupName = "Old", .Paths = {{.Path = "Lib/Kept", .FromOutside = true}, {.Path = "Gone"}}}};
    prototype.Modify(controller, false);
    const BundleGroup& group = controller.Groups.front();
    EXPECT_EQ(group.GroupName, "New");
    EXPECT_THAT(group.GetBundlePaths(true), ElementsAre("Chapter/1/Rooms", "Chapter/2/Rooms", "UI/Main", "UI/Shop"));
    EXPECT_THAT(group.GetBundlePaths(false), ElementsAre("Lib/Kept"));
    EXPECT_TRUE(group.IsInInitialPacket("ui/main.ab")) << "what comes with the app wins";

    prototype.Modify(controller, true);
    EXPECT_EQ(controller.Groups.front().GetOutsideBundles().front().PathOutside, "shared/icons");
    controller.Groups.clear();
    EXPECT_ANY_THROW(prototype.Modify(controller, true));
}

TEST_F(PatternsTest, TheListOfBundlesIsUpToDate) {
    const std::filesystem::path content = Before / ASHVANE_CONTENT;
    Engine::Files::SetFolder(Engine::Files::Folder::Resources, content / "resources");
    std::filesystem::create_directory("Assets");
    std::filesystem::create_directory_symlink(content / "export", "Assets/Export");
    AssetConfigController bundles = AssetConfigController::Instance();
    bundles.Groups.resize(AssetConfigPrototype::Instance().Groups.size());
    AssetConfigPrototype::Instance().Modify(bundles, true);
    EXPECT_EQ(bundles.Text(), AssetConfigController::Instance().Text())
        << "\"tools/build play export_settings\" writes it anew";
}

}  // namespace
}  // namespace Halvexkit::Asset
