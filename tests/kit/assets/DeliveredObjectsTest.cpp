#include <gtest/gtest.h>

#include "engine/assets/AssetReferences.h"
#include "engine/assets/Assets.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/runtime/sound/AudioManager.h"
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
                          song = Engine::Files::Read(ASHVANE_CONTENT "/sounds/MU_Login.ogg").value(),
                          panel = R"({"name": "Panel", "rect": {}, "components": [
                              {"kind": "Image", "Picture": "Star"}, {"kind": "Horn", "Sound": "Word"}]})";
        DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/ui.ab",
                             Engine::PackBundle("ui.ab", {{"Star", ".png", "sprite", circle},
                                                          {"Word", ".txt", "text", "tut"},
                                                          {"Song", ".ogg", "audio clip", song},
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

TEST_F(DeliveredObjectsTest, MusicPlaysOnWhenItsClipLeavesTheCache) {
    const int music = AudioManager::PlayMusic(Resources().LoadResource<Engine::AudioClip>("ui/song").Get(), 1, true);
    Device.World.Run(0.1f);
    Resources().RemoveCacheByPath("ui/song");
    Device.World.Run(0.1f);
    ASSERT_NE(AudioManager::GetMusicAudio(music), nullptr);
    EXPECT_TRUE(AudioManager::GetMusicAudio(music)->Clip());
}

}  // namespace
}  // namespace Halvexkit::Asset
