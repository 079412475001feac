/*
 * Tests the file functions against the real file system: which names are refused, how locks end,
 * and what a write leaves behind when it succeeds, fails or meets another one. Most tests work in
 * a FreshFolder of their own. Shortages such as a full disk are simulated by objects that last for
 * one block.
 */
#include "engine/files/Files.h"

#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <filesystem>
#include <thread>

#include "engine/base/PerWorld.h"
#include "engine/files/FileHandle.h"
#include "support/FreshFolder.h"
#include "support/Shortages.h"

namespace Ashvane::Engine::Files {
namespace {

using testing::HasSubstr;

TEST(Files, RefuseNamesThatLeaveTheirPlace) {
    const WorldState world;
    EXPECT_EQ(Path(Folder::Persistent, "a"), "") << "nobody has said where";
    SetFolder(Folder::Persistent, "/somewhere");
    EXPECT_EQ(Path(Folder::Persistent, "bundles/a b.ab"), "/somewhere/bundles/a b.ab");
    // Even "a/..", which stays inside the folder, is refused, as are absolute names and those with
    // a colon.
    for (const std::string_view name : {"", "/etc/passwd", "../a", "a/../../b", "a/..", "C:a", "file://a"})
        EXPECT_EQ(Path(Folder::Persistent, name), "") << name;
    // The explicit length 3 keeps the zero byte in the name; without it the name would end after
    // "a" and be accepted.
    EXPECT_EQ(Path(Folder::Persistent, {"a\0b", 3}), "");
}

TEST(Files, AreUnlockedWhenClosedAlsoWhileAChildProcessHasThem) {
    const FreshFolder folder;
    FileHandle first, second;
    // The folder is opened twice on purpose: the two handles compete for its lock although they
    // belong to one process.
    ASSERT_EQ(first.Open(folder.Path(), O_RDONLY | O_DIRECTORY), 0);
    ASSERT_EQ(second.Open(folder.Path(), O_RDONLY | O_DIRECTORY), 0);
    EXPECT_TRUE(first.TryLock());
    EXPECT_FALSE(second.TryLock());
    // The child inherits both descriptors and keeps them open. Closing the parent's copy alone
    // wouldn't end a lock that is shared through fork, so Close has to release it.
    const pid_t child = fork();
    // The child must not return into the test framework, so it sleeps until it is killed.
    if (child == 0) {
        while (true) pause();
    }
    first.Close();
    EXPECT_TRUE(second.TryLock());
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
}

TEST(Files, ReplaceWholeFilesAndLeaveNothingBeside) {
    const FreshFolder folder;
    const std::string path = folder / "new/folder/file", copy = folder / "copy";
    const std::string large(3'000'000, 'x');
    EXPECT_EQ(Read(path), std::nullopt);
    // The sizes go up and down again to zero, so bytes left over from a longer predecessor would
    // show.
    for (const std::string& bytes : {std::string("old"), large, std::string("\0\n", 2), std::string()}) {
        EXPECT_TRUE(Write(path, bytes).Good);
        EXPECT_EQ(Read(path), bytes);
        EXPECT_TRUE(Copy(path, copy).Good);
        EXPECT_EQ(Read(copy), bytes);
    }
    EXPECT_TRUE(Append(copy, "a").Good && Append(copy, "b").Good);
    EXPECT_EQ(Read(copy), "ab");
    EXPECT_TRUE(Move(copy, path).Good);
    EXPECT_EQ(Read(path), "ab");
    // The first move took the source away.
    EXPECT_EQ(Move(copy, path).ResultCode, ENOENT);
    int files = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.Path()))
        files += entry.is_regular_file();
    // Only `path` remains, since `copy` was moved there. A forgotten temporary file would raise
    // the count.
    EXPECT_EQ(files, 1);
}

TEST(Files, IgnoreTheRestsOfAnInterruptedWrite) {
    const FreshFolder folder;
    // Longer than the text written next, so a leftover that was reused without being emptied would
    // show at the end.
    EXPECT_TRUE(Write(folder / "file.new", "what an earlier run has left behind").Good);
    EXPECT_TRUE(Write(folder / "file", "new").Good);
    EXPECT_EQ(Read(folder / "file"), "new");
}

TEST(Files, SayWhenTheDiskIsFullAndKeepTheOldFile) {
    // Linux answers every write to this device with "no space left".
    const Outcome full = Append("/dev/full", "new");
    EXPECT_FALSE(full.Good);
    EXPECT_TRUE(full.Plain);
    // Compared as unsigned, because the value is too large for a signed 32-bit number.
    EXPECT_EQ(unsigned(full.ResultCode), 0x80070070u);
    EXPECT_THAT(full.Text, HasSubstr("full: No space left"));

    const FreshFolder folder;
    EXPECT_TRUE(Write(folder / "file", "old").Good);
    {
        const NoDiskSpaceLeft shortage;
        EXPECT_FALSE(Write(folder / "file", "new").Good);
    }
    EXPECT_EQ(Read(folder / "file"), "old");
    EXPECT_TRUE(Write(folder / "file", "new").Good) << "the failed one is out of the way";

    // The source is missing, so the copy fails without touching its target. This failure keeps its
    // errno and isn't Plain.
    const Outcome missing = Copy(folder / "absent", folder / "file");
    EXPECT_FALSE(missing.Good || missing.Plain);
    EXPECT_EQ(missing.ResultCode, ENOENT);
    EXPECT_EQ(Read(folder / "file"), "new");
}

TEST(Files, OfThePlayerAreNeitherPipesNorWrittenThroughLinks) {
    const WorldState world;
    const FreshFolder folder, elsewhere;
    SetFolder(Folder::Persistent, folder.Path());
    ASSERT_TRUE(Write(elsewhere / "diary", "dear diary").Good);
    // The link has the name of a leftover of "archive". Writing through it would overwrite the
    // diary.
    std::filesystem::create_symlink(elsewhere / "diary", folder / "archive.new");
    EXPECT_TRUE(Write(folder / "archive", "new").Good);
    EXPECT_EQ(Read(elsewhere / "diary"), "dear diary");
    EXPECT_FALSE(std::filesystem::is_symlink(folder / "archive"));

    // Opening a pipe that has no other end can block for ever, so a careless open would hang the
    // test. That "archive.new" can be created here also shows that the write above left nothing
    // under that name.
    for (const char* const pipe : {"settings", "archive.new"}) ASSERT_EQ(mkfifo((folder / pipe).c_str(), 0600), 0);
    EXPECT_THAT(TryRead(folder / "settings").Trouble, HasSubstr("settings: No such device"));
    EXPECT_FALSE(Append(folder / "settings", "new").Good);
    EXPECT_TRUE(Write(folder / "archive", "newer").Good);
    EXPECT_EQ(Read(folder / "archive"), "newer");
}

TEST(Files, SimultaneousWritesDontMix) {
    const FreshFolder folder;
    // Each thread writes one letter only, so a file with two letters or an odd length is a
    // mixture.
    const auto write = [&](char letter) {
        for (int i = 0; i < 10; ++i) EXPECT_TRUE(Write(folder / "file", std::string(200'000, letter)).Good);
    };
    std::thread first(write, 'a'), second(write, 'b'), third(write, 'c');
    for (int i = 0; i < 50; ++i) {
        // The first reads may come before the first write, hence the empty text for a missing
        // file.
        const std::string bytes = Read(folder / "file").value_or("");
        EXPECT_EQ(bytes.find_first_not_of(bytes.substr(0, 1)), bytes.npos);
        EXPECT_TRUE(bytes.empty() || bytes.size() == 200'000);
    }
    first.join(), second.join(), third.join();
}

}  // namespace
}  // namespace Ashvane::Engine::Files
