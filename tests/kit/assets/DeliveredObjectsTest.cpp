#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Assets.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/ShowsModel.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "support/FreshFolder.h"
#include "support/PackBundle.h"

namespace Halvexkit::Asset {

struct Horn : Engine::Component {
    Engine::AssetAddress Sound;
};

}  // namespace Halvexkit::Asset
DESCRIBE(Halvexkit::Asset::Horn, (), Sound);

namespace Halvexkit::Asset {
namespace {

class DeliveredObjectsTest : public testing::Test {
protected:
    DeliveredObjectsTest() {
        Engine::Kinds<Engine::Component>::Add<Horn>("Horn");
        const std::string circle = Engine::Files::Read(ASHVANE_CONTENT "/resources/circle.png").value(),
                          panel = R"({"name": "Panel", "rect": {}, "components": [
                              {"kind": "Image", "Picture": "Star"}, {"kind": "Horn", "Sound": "Word"}]})";
        DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/ui.ab",
                             Engine::PackBundle("ui.ab", {{"Star", ".png", "sprite", circle},
                                                          {"Word", ".txt", "text", "tut"},
                                                          {"Panel", ".template", "template", panel}}));
        Panel = &Engine::Assets::Spawn(*Resources().LoadResource<Engine::Template>("ui/panel").Get());
    }
    static ResourcesManager& Resources() { return ResourcesManager::Instance(); }

    DeliveryWorld Device;
    Engine::SceneObject* Panel = nullptr;
};

TEST_F(DeliveredObjectsTest, AnObjectKeepsItsPicturesWhenItsTemplateLeavesTheCache) {
    Resources().RemoveCacheByPath("ui/panel");
    EXPECT_TRUE(Panel->Get<Engine::Image>()->Picture);
}

TEST_F(DeliveredObjectsTest, AnObjectsSoundsCanBeLoadedWhenItsBundleIsClosed) {
    for (int use = 0; use < 2; use++) {
        const auto sound = Engine::Assets::Load<Engine::TextAsset>(Panel->Get<Horn>()->Sound);
        Device.World.Frames(3);
        EXPECT_NE(sound.Result(), nullptr) << use;
        Engine::Assets::Release(sound);
        Device.World.Run(21, 0.5f);
    }
}

// The packing tool finds out that the other bundles need the one with the model.
TEST_F(DeliveredObjectsTest, ModelsAndClipsAreFoundInOtherBundles) {
    const Engine::FreshFolder disk;
    const auto write = [&](const std::string& name, const std::string& text) {
        ASSERT_TRUE(Engine::Files::Write(disk / name, text).Good);
    };
    write("content/resources/Settings/AssetConfigController.json",
          R"({"RootVersion": "v1", "VersionCode": "1", "Groups": [{"GroupName": "Base", "Version": "1",
              "Paths": [{"Path": "Pets"}, {"Path": "Moves"}, {"Path": "Show"}]}]})");
    write("content/export/libraries.json", "[]");
    write("content/export/Pets/Cat.glb", Engine::Files::Read(ASHVANE_CONTENT "/models/Cat.glb").value());
    write("content/export/Moves/Stroll.controller",
          R"({"layers": [{"entry": "Walk", "states": {"Walk": {"clip": "Cat#Walk"}}}]})");
    write("content/export/Show/Cat.template",
          R"({"name": "Cat", "model": "Cat", "components": [{"kind": "Animator", "Machine": "Stroll"}]})");
    const std::string packed = disk / "packed";
    const std::string command = fmt::format("'{}/../tools/pack_bundles' '{}' '{}' '{}'", ASHVANE_CONTENT,
                                            disk / "content", packed, disk / "resources");
    ASSERT_EQ(std::system(command.c_str()), 0);
    EXPECT_EQ(Engine::Files::Read(packed + "/faults.json"), "[]\n");

    const auto open = [&](const char* name) { return Engine::Bundle::Open(packed + "/server/android/v1/" + name); };
    const Engine::Bundle::Opened pets = open("pets.ab"), moves = open("moves.ab"), show = open("show.ab");
    const auto original = show->Load<Engine::Template>("Cat");
    ASSERT_TRUE(original);
    const Engine::SceneObject& cat = Engine::Assets::Spawn(*original.Get());
    ASSERT_NE(cat.Get<Engine::ShowsModel>(), nullptr);
    EXPECT_EQ(cat.Get<Engine::ShowsModel>()->ShownModel(), pets->Load<Engine::Model>("Cat").Get());
    ASSERT_TRUE(cat.Get<Engine::Animator>()->Machine);
    EXPECT_EQ(cat.Get<Engine::Animator>()->Machine->Layers[0].States[0].Clips.size(), 1u);
}

}  // namespace
}  // namespace Halvexkit::Asset
