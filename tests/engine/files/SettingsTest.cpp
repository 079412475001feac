/*
 * Tests the settings through their functions and through the file "settings" that they leave on
 * disk. A GameRun has to exist before settings are used, since it says which folder holds them; a
 * later run on the same folder shows what really reached the file. Between or during runs the
 * tests damage, block or lock that file. Some rewriting happens on another thread, so several
 * tests poll the file or continue with a copy of it.
 */
#include "engine/files/Settings.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <limits>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "support/FreshFolder.h"
#include "support/LogLines.h"
#include "support/Shortages.h"

namespace Ashvane::Engine {
namespace {

using testing::Contains, testing::Each, testing::HasSubstr, testing::IsEmpty, testing::Not;

// One run of a program that keeps its settings in `folder`. Tests simulate a killed run by beginning the next one
// before it ends.
class GameRun {
public:
    // Runs after m_World and m_Log have been made, so the folder is set for the new run's world.
    explicit GameRun(const FreshFolder& folder) { Files::SetFolder(Files::Folder::Persistent, folder.Path()); }
    const std::vector<std::string>& Lines() const { return m_Log.Lines; }

private:
    // Comes before the log, so the world is there first and ends last.
    WorldState m_World;
    LogLines m_Log;
};

// The quotes keep key 1 from being found in key 12. A deleted key still counts as long as an old
// line in the file names it.
bool IsInFile(const FreshFolder& folder, const std::string& key) {
    return Files::Read(folder / "settings").value_or("").find("\"" + key + "\"") != std::string::npos;
}

// Another thread may be writing.
bool SoonInFile(const FreshFolder& folder, const std::string& key) {
    bool isThere = false;
    // The limit turns a change that doesn't arrive into a failed test instead of an endless one.
    for (int tries = 0; tries < 100'000 && !isThere; ++tries) isThere = IsInFile(folder, key);
    return isThere;
}

TEST(Settings, SurviveAKillInTheNextMoment) {
    const FreshFolder folder, left;
    {
        const GameRun killed(folder);
        // Line break, quotes, braces and a letter outside ASCII could each upset a text file or a
        // format string.
        Settings::SetText("Name", "Äsh\n\"{}\"");
        Settings::SetInt("Level", -3);
        Settings::SetFloat("Volume", 0.1f);
        // Has to come back as a float although it has no fraction; read back as an integer it
        // would count as missing.
        Settings::SetFloat("Whole", 2);
        Settings::SetFloat("Endless", std::numeric_limits<float>::infinity());
        Settings::SetInt("Old", 1);
        // The later of two values for one key wins: 7, not -3.
        Settings::SetInt("Level", 7);
        Settings::Delete("Old");

        // Begins while the killed run still exists, so it finds only what was on disk without a
        // proper end.
        const GameRun next(folder);
        EXPECT_EQ(Settings::Text("Name"), "Äsh\n\"{}\"");
        EXPECT_EQ(Settings::Int("Level"), 7);
        EXPECT_EQ(Settings::Float("Volume"), 0.1f);
        EXPECT_EQ(Settings::Float("Whole"), 2);
        EXPECT_EQ(Settings::Float("Endless"), std::numeric_limits<float>::infinity());
        EXPECT_FALSE(Settings::Has("Old"));
        Settings::DeleteAll();
        // This run's thread still rewrites the file, and mustn't meet another run. So the last one gets a copy.
        std::filesystem::copy_file(folder / "settings", left / "settings");
    }
    const GameRun last(left);
    EXPECT_FALSE(Settings::Has("Name"));
    // A copy taken at this moment is a good file, so nothing is logged about damage.
    EXPECT_THAT(last.Lines(), IsEmpty());
}

TEST(Settings, OfAnotherTypeReadAsMissing) {
    const FreshFolder folder;
    const GameRun run(folder);
    Settings::SetInt("Level", 3);
    EXPECT_TRUE(Settings::Has("Level"));
    // A value of another type isn't converted: the caller's default comes back.
    EXPECT_EQ(Settings::Float("Level", 0.5f), 0.5f);
    EXPECT_EQ(Settings::Text("Level", "none"), "none");
    // The new value replaces the type too, and the text "3" isn't read as a number.
    Settings::SetText("Level", "3");
    EXPECT_EQ(Settings::Int("Level", 9), 9);
}

TEST(Settings, LoseOnlyTheLinesThatAreDamaged) {
    const FreshFolder folder;
    // Spoils two places: the quote that closes the given word, and the end of the last line. The
    // word must be in the file, followed by a quote, or replace throws.
    const auto damage = [&](const std::string& word) {
        std::string text = Files::Read(folder / "settings").value_or("");
        text.replace(text.find(word + "\""), word.size() + 1, word + "\x01");  // a damaged byte
        text.resize(text.size() - 4);                                          // and a write interrupted by a power cut
        ASSERT_TRUE(Files::Write(folder / "settings", text).Good);
    };
    {
        const GameRun run(folder);
        Settings::SetInt("Level", 3);
        Settings::SetText("Token", "secret");
        Settings::SetInt("Chapter", 2);
        Settings::SetText("Last", "word");
    }
    damage("secret");
    // The first start meets the damage and logs it; the second must find a repaired file and stay
    // silent.
    for (int start = 0; start < 2; ++start) {
        const GameRun run(folder);
        EXPECT_EQ(Settings::Int("Level"), 3);
        EXPECT_EQ(Settings::Int("Chapter"), 2);
        EXPECT_FALSE(Settings::Has("Token") || Settings::Has("Last"));
        EXPECT_EQ(run.Lines().empty(), start == 1) << "the second start finds a good file";
        // The log may mention a damaged line but must not quote its value.
        EXPECT_THAT(run.Lines(), Each(Not(HasSubstr("secret"))));
        Settings::SetText("Name", "Ada");
        // Set after "Name", so that the cut in the next damage hits this line and not Ada's.
        Settings::SetText("End", "");
    }
    damage("Ada");
    const GameRun run(folder);
    EXPECT_FALSE(Settings::Has("Name"));
    // "secret" comes from the first damage and "Ada" from the second, so damaged lines are added
    // to this file, not replaced.
    EXPECT_THAT(Files::Read(folder / "settings.damaged").value_or(""),
                AllOf(HasSubstr("secret"), HasSubstr("Last"), HasSubstr("Ada")))
        << "these may be the only copies";
}

TEST(Settings, AreWrittenOnceTheDiskHasRoomAgain) {
    const FreshFolder folder;
    {
        const GameRun run(folder);
        EXPECT_FALSE(Settings::Has("Level"));
        {
            const NoDiskSpaceLeft shortage;
            Settings::SetInt("Level", 3);
            // The value holds in memory although writing it failed.
            EXPECT_EQ(Settings::Int("Level"), 3);
            EXPECT_THAT(run.Lines(), Contains(HasSubstr("settings: File too large")));
        }
        // The next change also brings "Level" to disk, which failed before.
        Settings::SetInt("Coins", 5);
        EXPECT_TRUE(SoonInFile(folder, "Level") && SoonInFile(folder, "Coins"));

        // Declared after `run`, so it is destroyed before it: the disk has room again when the run
        // ends.
        const NoDiskSpaceLeft shortage;
        Settings::SetInt("Level", 4);
    }  // the end of the run tries once more
    const GameRun next(folder);
    EXPECT_EQ(Settings::Int("Level"), 4);
}

TEST(Settings, KeepASecretForTheirOwnerAndForgetItAtOnce) {
    const FreshFolder folder;
    const std::string file = folder / "settings";
    ASSERT_TRUE(Files::Write(file, "").Good);  // written by an older version, with read access for everybody
    {
        const GameRun run(folder);
        Settings::SetText("Token", "secret");
        // Read without a flush: the value is on disk as soon as it is set.
        EXPECT_THAT(Files::Read(file).value_or(""), HasSubstr("secret"));
        EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));
        // After this the old value must be gone from the file itself, not just be outdated by a
        // later line.
        Settings::Erase("Token");
    }
    // The word "missing" stands in for an absent file, so a file that was simply removed fails the
    // test too.
    EXPECT_THAT(Files::Read(file).value_or("missing"), Not(testing::AnyOf(HasSubstr("secret"), "missing")));
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));
}

TEST(Settings, DontFillTheDiskWithOldValues) {
    const FreshFolder folder;
    {
        const GameRun run(folder);
        // Keeping each value would take 40 * 100,000 = 4,000,000 bytes, far above the limit below.
        // The last one has i = 39, and 39 % 26 = 13 gives the letter 'n'.
        for (int i = 0; i < 40; ++i) Settings::SetText("Profile", std::string(100'000, char('a' + i % 26)));
    }
    EXPECT_LT(std::filesystem::file_size(folder / "settings"), 1'500'000u);
    const GameRun next(folder);
    EXPECT_EQ(Settings::Text("Profile"), std::string(100'000, 'n'));
}

// A phone's system ends apps without a word, so nothing may wait for the end of the run.
TEST(Settings, ThatAreSetWhileTheFileIsWrittenAnewAreInTheNewOne) {
    const FreshFolder folder, left;
    int last = 0;
    {
        const GameRun killed(folder);
        // Five million bytes make the rewriting slow enough for other settings to be set
        // meanwhile.
        Settings::SetText("Profile", std::string(5'000'000, 'x'));
        Settings::SetInt("Old", 1);
        Settings::Erase("Old");  // another thread writes the file anew
        // "Old" disappears from the file when the new one takes its place. Setting numbers until
        // then puts changes before, during and after the writing.
        do {
            for (int i = 0; i < 20; ++i) Settings::SetInt(std::to_string(++last), 1);
        } while (last < 100'000 && IsInFile(folder, "Old"));
        EXPECT_TRUE(SoonInFile(folder, std::to_string(last)));
        std::filesystem::copy_file(folder / "settings", left / "settings");
    }
    const GameRun next(left);
    EXPECT_FALSE(Settings::Has("Old"));
    // A number that went only into the replaced file would be missing here.
    for (int i = 1; i <= last; ++i) ASSERT_TRUE(Settings::Has(std::to_string(i))) << "of " << last;
}

TEST(Settings, MayBeSetFromAnyThread) {
    const FreshFolder folder;
    const GameRun run(folder);
    const auto count = [](const std::string& key) {
        // Reading and adding one are two steps, so each thread has a key of its own; on a shared
        // key, counts would get lost. Together they make 3 * 200 = 600.
        for (int i = 0; i < 200; ++i) Settings::SetInt(key, Settings::Int(key) + 1);
    };
    std::thread first(count, "a"), second(count, "b"), third(count, "c");
    first.join(), second.join(), third.join();
    const GameRun next(folder);
    EXPECT_EQ(Settings::Int("a") + Settings::Int("b") + Settings::Int("c"), 600);
}

// Every change then starts another attempt to write the whole file, often while the last attempt is ending.
TEST(Settings, MayBeSetFromAnyThreadWhileTheyCantBeWritten) {
    const FreshFolder folder;
    const GameRun run(folder);
    EXPECT_FALSE(Settings::Has("a"));
    // A folder with something in it can be neither written as a file nor replaced by one.
    std::filesystem::create_directories(folder / "settings/in the way");
    const auto count = [](const std::string& key) {
        for (int i = 0; i < 1000; ++i) Settings::SetInt(key, i);
    };
    std::thread first(count, "a"), second(count, "b");
    first.join(), second.join();
    std::filesystem::remove_all(folder / "settings");
    // The way is free again, so this attempt brings the values kept in memory to disk. Each key
    // ends at 999, and 999 + 999 = 1998.
    Settings::Flush();
    const GameRun next(folder);
    EXPECT_EQ(Settings::Int("a") + Settings::Int("b"), 1998);
}

TEST(Settings, ThatCantBeReadStayAsTheyAre) {
    const FreshFolder folder;
    {
        const GameRun run(folder);
        Settings::SetText("Login", "ada");
    }
    {
        const GameRun run(folder);
        {
            // The file is locked only in this block, but having failed to read it counts for the
            // rest of the run.
            const UnreadableFile locked(folder / "settings");
            EXPECT_TRUE(Settings::AreUnreadable());
        }
        // Lives in memory only. Writing it, even with the flush below, would replace a login that
        // nobody could read.
        Settings::SetText("Login", "new player");
        EXPECT_EQ(Settings::Text("Login"), "new player");
        Settings::Flush();
        EXPECT_THAT(run.Lines(), Contains(HasSubstr("settings: Too many levels")));
    }
    const GameRun next(folder);
    EXPECT_FALSE(Settings::AreUnreadable());
    EXPECT_EQ(Settings::Text("Login"), "ada");
}

TEST(Settings, AreWrittenAnewAlsoWithoutAThread) {
    const FreshFolder folder;
    const GameRun run(folder);
    Settings::SetText("Token", "secret");
    // Begins after the token is on disk, so that Erase has something to remove but no thread to do
    // it with.
    const NoThreadLeft shortage;
    Settings::Erase("Token");
    // Nothing waits before this read, so the rewriting must have happened inside Erase.
    EXPECT_THAT(Files::Read(folder / "settings").value_or("missing"), Not(HasSubstr("secret")));
    Settings::SetInt("Level", 3);
    Settings::Flush();
    EXPECT_THAT(Files::Read(folder / "settings").value_or(""), HasSubstr("Level"));
}

}  // namespace
}  // namespace Ashvane::Engine
