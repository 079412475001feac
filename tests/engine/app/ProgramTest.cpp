/*
 * Runs the whole program inside the test's process and checks its exit code and what it leaves on
 * disk. The test's own code is passed in as a function and runs when the program begins, so it can
 * use settings, time and objects as a game would. What one run saved is checked by a later run on
 * the same folder or by looking at the files. Most runs are headless; those that need a window are
 * skipped without a display.
 */
#include "engine/app/Program.h"

#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <new>
#include <optional>

#include "engine/app/OffscreenDevices.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "engine/render/Display.h"
#include "engine/scene/Objects.h"
#include "support/EnvironmentVariable.h"
#include "support/SmallContent.h"

namespace Ashvane::Engine {
namespace {

class SavesAtTheEnd : public Component {
protected:
    void OnQuit() override { Settings::SetInt("Saved", 1); }
};

class Watch : public Component {
public:
    float* FrameLength = nullptr;

protected:
    void OnFrame() override { *FrameLength = Time::Delta(); }
};

// Runs the program on a scene without objects. `play` stands for the game.
class ProgramTest : public testing::Test {
protected:
    ProgramTest() { m_Content.Add("Room", "scene", R"({ "bare": true, "objects": [] })"); }

    int Run(std::function<void()> play, Options options = {}) {
        options.Headless = true;
        return Start(std::move(play), std::move(options));
    }
    int Start(std::function<void()> play, Options options) {  // in a window, unless the options say else
        // The run ends by itself after two frames. This and the next lines overwrite what the
        // caller has set, so tests can only choose the other options.
        options.Frames = 2;
        options.Scene = "Room";
        options.Content = m_Content.Path();
        // A true result lets the program go on after the test's code. The reference to `play` is
        // good since RunProgram returns before Start does.
        options.Begin = [&] { return play(), true; };
        return RunProgram(options, {});
    }
    // A run that saves nothing still reads what is in the folder, but its own changes don't get
    // there.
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
    // The inner runs start while the outer one is beginning and holds the folder. The one that
    // wants to save is turned away with 1. The trial is let in, reads the level 1, and its 3 is
    // lost at its end.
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

TEST_F(ProgramTest, OnlyAnAbsoluteFolderTakesThePlaceOfTheHomeFolder) {
    const EnvironmentVariable home("HOME", m_Saves / "home");
    const std::string usual = m_Saves / "home/.local/share/ashvane/settings";
    // A relative path and an empty one are both passed over, and the folder below HOME is used.
    for (const auto& [named, used] : {std::pair(m_Saves / "data", m_Saves / "data/ashvane/settings"),
                                      std::pair(std::string("data"), usual), std::pair(std::string(), usual)}) {
        const EnvironmentVariable data("XDG_DATA_HOME", named);
        EXPECT_EQ(Run([&] { EXPECT_EQ(Files::Path(Files::Folder::Persistent, "settings"), used); }), 0);
    }
}

TEST_F(ProgramTest, AComputerPlayerLeavesNothingBehind) {
    Options options;
    options.PlaysItself = true;
    std::string file;
    const auto play = [&] {
        file = Files::Path(Files::Folder::Persistent, "settings");
        EXPECT_FALSE(Settings::Has("Level"));
        Settings::SetInt("Level", 1);
        // The file is there during the run, so its absence afterwards means that it was removed
        // and not that nothing was written.
        EXPECT_TRUE(std::filesystem::exists(file));
    };
    for (int run = 0; run < 2; run++) {
        EXPECT_EQ(Run(play, options), 0);
        // The folder has to go as well, not just the file. The second run then finds no level
        // again.
        EXPECT_FALSE(std::filesystem::exists(std::filesystem::path(file).parent_path()));
    }
    // In a folder that was named explicitly, even a computer player's saves are kept.
    options.DataFolder = m_Saves.Path();
    EXPECT_EQ(Run(play, options), 0);
    EXPECT_TRUE(std::filesystem::exists(m_Saves / "settings"));
}

TEST_F(ProgramTest, AnInterruptedTrialLeavesNothingBehind) {
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
        std::string file;
        const auto interrupt = [&] {
            file = Files::Path(Files::Folder::Persistent, "settings");
            // The program has to catch the signal and return, or the test's own process would end
            // here.
            std::raise(signal);
        };
        // The usual exit code for a signal: SIGINT is 2, so 130.
        EXPECT_EQ(Run(interrupt, InFolder(true)), 128 + signal);
        EXPECT_FALSE(std::filesystem::exists(std::filesystem::path(file).parent_path()));
    }
}

// Needs a display; the checks start one.
TEST_F(ProgramTest, EachStartByAPlayerHasOtherRandomNumbers) {
    if (FindGraphics() == Graphics::None) GTEST_SKIP() << "there is no X display here";
    // Takes a copy of the options, so that the same ones can be used for two runs. These go
    // through Start, not Run, because they are to have a window.
    const auto draw = [&](Options options) {
        float drawn = 0;
        EXPECT_EQ(Start([&] { drawn = Random::Float(0, 1); }, std::move(options)), 0);
        return drawn;
    };
    Options played = InFolder(), repeated = InFolder(), watched = InFolder();
    repeated.Seed = 7;
    watched.PlaysItself = true;
    // Neither a seed nor a computer player is set here. With either of them, as in the next two
    // lines, the numbers repeat.
    EXPECT_NE(draw(played), draw(played));
    EXPECT_EQ(draw(repeated), draw(repeated));
    EXPECT_EQ(draw(watched), draw(watched));
}

TEST_F(ProgramTest, FramesWithoutAWindowAreAsLongAsThosePlayed) {
    for (const int rate : {30, 50}) {
        float length = 0;
        const auto play = [&] {
            SceneObject& object = CreateObject("Watch");
            Persist(object);
            object.Add<Watch>().FrameLength = &length;
            Time::SetTargetFrameRate(rate);
        };
        EXPECT_EQ(Run(play), 0);
        // The rate is set before the first frame, and the last frame's length is left: 0.02 s at a
        // rate of 50.
        EXPECT_FLOAT_EQ(length, 1 / float(rate));
    }
}

// Needs a display, too.
TEST_F(ProgramTest, AFilmWithoutPicturesIsAFailure) {
    if (FindGraphics() == Graphics::None) GTEST_SKIP() << "there is no X display here";
    Options options = InFolder();
    options.Film = m_Saves / "film.png";
    EXPECT_EQ(Start([] {}, options), 0);
    // Succeeds only if the first run has written the film, and clears the place so that the last
    // line tells about the second run.
    EXPECT_TRUE(std::filesystem::remove(options.Film));
    // The game asks for the code 0, but without a picture for the film the run still counts as
    // failed.
    EXPECT_EQ(Start([] { PerWorld<Loop>().Quit(0); }, options), 1) << "the game has ended before the first frame";
    EXPECT_FALSE(std::filesystem::exists(options.Film));
}

TEST_F(ProgramTest, AnyErrorEndsItWithTheLastSaves) {
    const auto fail = [] {
        CreateObject("Game").Add<SavesAtTheEnd>();
        // Thrown while the program begins. The object made just before must still get its OnQuit,
        // which the next run proves by finding "Saved".
        throw std::bad_alloc();
    };
    EXPECT_EQ(Run(fail, InFolder()), 1);
    EXPECT_EQ(Run([] { EXPECT_TRUE(Settings::Has("Saved")); }, InFolder()), 0);
}

TEST_F(ProgramTest, APictureReplacesOnlyAPicture) {
    const WorldState world;
    const std::string picture = m_Saves / "picture.png", device = m_Saves / "device";
    EXPECT_TRUE(SavePicture(picture, Pixels(1, 1)));
    // An existing picture may be overwritten.
    EXPECT_TRUE(SavePicture(picture, Pixels(2, 1)));
    std::filesystem::create_symlink("/dev/null", device);
    EXPECT_FALSE(SavePicture(device, Pixels(1, 1)));
    // The link has to survive too: putting a new file in its place would fail here.
    EXPECT_TRUE(std::filesystem::is_symlink(device));
}

}  // namespace
}  // namespace Ashvane::Engine
