/*
 * Writes small PNG files into the world's folder and checks that a Texture gives back their exact
 * texels or reports faults, and that smaller layers of a picture weigh colours by opacity. Load
 * sends good and damaged bytes the same way, through a file into a new Texture.
 */
#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetStore.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/render/Png.h"
#include "engine/render/Sprite.h"

using namespace Ashvane::Engine;

namespace {

class TextureTest : public testing::Test {
protected:
    World Here;

    Faults Load(const std::string& png) {
        const std::string path = Here.Folder() + "/picture.png";
        EXPECT_TRUE(Files::Write(path, png).Good);
        Faults faults;
        Shown.emplace().Load(AssetFile(path, "picture.png", Json()), faults);
        return faults;
    }

    std::optional<Texture> Shown;
};

std::string Picture() {
    Pixels picture(3, 2);
    // Four different bytes in the last corner, so swapped channels, rows or columns would show.
    picture.ChangeRow(1)[2] = 0x80402010;
    return WritePng(picture);
}

TEST_F(TextureTest, IsDecodedBeforeItIsShown) {
    for (const bool isWatched : {false, true}) {
        PerWorld<AssetStore>().IsWatched = isWatched;  // then another thread decodes it
        EXPECT_FALSE(Load(Picture()));
        EXPECT_EQ(Shown->Size(), (Vector2{3, 2}));
        EXPECT_EQ(Shown->Picture().Row(1)[2], 0x80402010);
    }
}

TEST_F(TextureTest, DamagedFilesAreRefused) {
    const std::string whole = Picture();
    std::string changed = whole;
    // One flipped bit leaves the length as it was, so only the content can give the damage away;
    // PNG chunks carry a checksum for this.
    changed[whole.size() / 2] ^= 1;
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() - 20), changed}) {
        EXPECT_TRUE(Load(damaged)) << damaged.size();
    }
}

TEST(Pixels, MipmapsIgnoreTheColourOfTransparentTexels) {
    Pixels picture(4, 2, true);
    picture.ChangeRow(0)[0] = 0xFF0000C8;  // opaque red
    picture.ChangeRow(0)[1] = 0x0000FF00;  // transparent green
    const std::vector<Pixels::Layer> layers = picture.TakeLayers({1, 2});
    ASSERT_EQ(layers.size(), 3);
    EXPECT_EQ(layers[0].Texels[1], 0);
    // Of four texels one is opaque: alpha 255 / 4 rounds to 0x40, and red 200 / 4 = 50 is 0x32.
    // The green counts for nothing. The last layer halves both: 0x20 and 0x19.
    EXPECT_EQ(layers[1].Texels, (std::vector<Rgba>{0x40000032, 0}));
    EXPECT_EQ(layers[2].Texels, (std::vector<Rgba>{0x20000019}));
}

}  // namespace
