#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Model.h"
#include "engine/assets/ShowsModel.h"
#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "kit/assets/DeliveryWorld.h"
#include "support/FreshFolder.h"

namespace Halvexkit::Asset {
namespace {

// Folders that the packing tool turns into bundles.
class PackedBundlesTest : public testing::Test {
protected:
    void Write(const std::string& name, const std::string& text) const {
        ASSERT_TRUE(Engine::Files::Write(m_Disk / ("content/export/" + name), text).Good);
    }
    // Returns the tool's list of mistakes.
    std::string Pack(const std::vector<std::string>& folders) const {
        Write("libraries.json", "[]");
        Write("../resources/Settings/AssetConfigController.json",
              fmt::format(R"({{"RootVersion": "v1", "VersionCode": "1",
                               "Groups": [{{"GroupName": "Base", "Version": "1", "Paths": [{{"Path": "{}"}}]}}]}})",
                          fmt::join(folders, R"("}, {"Path": ")")));
        const std::string command = fmt::format("'{}/../tools/pack_bundles' '{}' '{}' '{}'", ASHVANE_CONTENT,
                                                m_Disk / "content", m_Disk / "packed", m_Disk / "resources");
        EXPECT_EQ(std::system(command.c_str()), 0);
        return Engine::Files::Read(m_Disk / "packed/faults.json").value_or("");
    }
    Engine::Bundle::Opened Open(const std::string& name) const {
        return Engine::Bundle::Open(m_Disk / ("packed/server/android/v1/" + name));
    }

    DeliveryWorld Device;

private:
    Engine::FreshFolder m_Disk;
};

TEST_F(PackedBundlesTest, ModelsAndClipsAreFoundInOtherBundles) {
    Write("Pets/Cat.glb", Engine::Files::Read(ASHVANE_CONTENT "/models/Cat.glb").value());
    Write("Moves/Stroll.controller", R"({"layers": [{"entry": "Walk", "states": {"Walk": {"clip": "Cat#Walk"}}}]})");
    Write("Show/Cat.template",
          R"({"name": "Cat", "model": "Cat", "components": [{"kind": "Animator", "Machine": "Stroll"}]})");
    EXPECT_EQ(Pack({"Pets", "Moves", "Show"}), "[]\n");

    const Engine::Bundle::Opened pets = Open("pets.ab"), moves = Open("moves.ab"), show = Open("show.ab");
    const auto original = show->Load<Engine::Template>("Cat");
    ASSERT_TRUE(original);
    const Engine::SceneObject& cat = Engine::Assets::Spawn(*original.Get());
    ASSERT_NE(cat.Get<Engine::ShowsModel>(), nullptr);
    EXPECT_EQ(cat.Get<Engine::ShowsModel>()->ShownModel(), pets->Load<Engine::Model>("Cat").Get());
    ASSERT_TRUE(cat.Get<Engine::Animator>()->Machine);
    EXPECT_EQ(cat.Get<Engine::Animator>()->Machine->Layers[0].States[0].Clips.size(), 1u);
}

TEST_F(PackedBundlesTest, ATemplateFindsAPictureOfItsOwnName) {
    const std::string circle = Engine::Files::Read(ASHVANE_CONTENT "/resources/circle.png").value();
    Write("Art/Coin.png", circle);
    Write("Shop/Coin.template",
          R"({"name": "Coin", "rect": {}, "components": [{"kind": "Image", "Picture": "Coin"}]})");
    EXPECT_EQ(Pack({"Art", "Shop"}), "[]\n");
    const Engine::Bundle::Opened art = Open("art.ab"), shop = Open("shop.ab");
    const auto original = shop->Load<Engine::Template>("Coin");
    EXPECT_TRUE(Engine::Assets::Spawn(*original.Get()).Get<Engine::Image>()->Picture);

    Write("Gold/Coin.png", circle);
    EXPECT_EQ(Pack({"Art", "Gold", "Shop"}),
              R"(["export/Shop/Coin.template: \"coin\" is in several bundles: art.ab, gold.ab"])"
              "\n");
}

}  // namespace
}  // namespace Halvexkit::Asset
