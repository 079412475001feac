#include "engine/app/Program.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <new>

#include "engine/app/OffscreenDevices.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/scene/Objects.h"
#include "support/SmallContent.h"

namespace Ashvane::Engine {
namespace {

class SavesAtTheEnd : public Component {
protected:
    void OnQuit() override { Settings::SetInt("Saved", 1); }
};

// Runs the program without a window, on a scene without objects. `Play` stands for the game.
class ProgramTest : public testing::Test {
protected:
    ProgramTest() { m_Content.Add("Room", "scene", R"({ "bare": true, "objects": [] })"); }

    int Run(std::function<void()> play, Options options = {}) {
        options.Headless = true;
        options.Frames = 2;
        options.Scene = "Room";
        options.Content = m_Content.Path();
        options.Begin = [&] { return play(), true; };
        return RunProgram(options, {});
    }
    Options InFolder(bool savesNothing = false) {
        Options options;
        options.DataFolder = m_Saves.Path();
        options.SavesNothing = savesNothing;
        return options;
    }

    SmallContent m_Content;
    FreshFolder m_Saves;
};

TEST_F(ProgramTest, OnlyOneRunAtATimeSavesInAFolder) {
    const auto set = [](int level) { return [level] { Settings::SetInt("Level", level); }; };
    const int code = Run(
        [&] {
            set(1)();
            EXPECT_EQ(Run(set(2), InFolder()), 1);
            const auto trial = [] {
                EXPECT_EQ(Settings::Int("Level"), 1);
                Settings::SetInt("Level", 3);
            };
            EXPECT_EQ(Run(trial, InFolder(true)), 0);
        },
        InFolder());
    EXPECT_EQ(code, 0);
    EXPECT_EQ(Run([] { EXPECT_EQ(Settings::Int("Level"), 1); }, InFolder()), 0) << "the first run has ended";
}

TEST_F(ProgramTest, AComputerPlayerLeavesNothingBehind) {
    Options options;
    options.PlaysItself = true;
    std::string file;
    const auto play = [&] {
        file = Files::Path(Files::Folder::Persistent, "settings");
        EXPECT_FALSE(Settings::Has("Level"));
        Settings::SetInt("Level", 1);
        EXPECT_TRUE(std::filesystem::exists(file));
    };
    for (int run = 0; run < 2; run++) {
        EXPECT_EQ(Run(play, options), 0);
        EXPECT_FALSE(std::filesystem::exists(std::filesystem::path(file).parent_path()));
    }
    options.DataFolder = m_Saves.Path();
    EXPECT_EQ(Run(play, options), 0);
    EXPECT_TRUE(std::filesystem::exists(m_Saves / "settings"));
}

TEST_F(ProgramTest, AnyErrorEndsItWithTheLastSaves) {
    const auto fail = [] {
        CreateObject("Game").Add<SavesAtTheEnd>();
        throw std::bad_alloc();
    };
    EXPECT_EQ(Run(fail, InFolder()), 1);
    EXPECT_EQ(Run([] { EXPECT_TRUE(Settings::Has("Saved")); }, InFolder()), 0);
}

TEST_F(ProgramTest, APictureReplacesOnlyAPicture) {
    const WorldState world;
    const std::string picture = m_Saves / "picture.png", device = m_Saves / "device";
    EXPECT_TRUE(SavePicture(picture, Pixels(1, 1)));
    EXPECT_TRUE(SavePicture(picture, Pixels(2, 1)));
    std::filesystem::create_symlink("/dev/null", device);
    EXPECT_FALSE(SavePicture(device, Pixels(1, 1)));
    EXPECT_TRUE(std::filesystem::is_symlink(device));
}

}  // namespace
}  // namespace Ashvane::Engine
