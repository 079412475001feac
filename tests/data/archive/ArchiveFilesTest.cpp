#include "data/archive/ArchiveFiles.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sched.h>
#include <sys/mount.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <random>

#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "support/FreshFolder.h"
#include "support/LogLines.h"
#include "support/Shortages.h"

namespace Ashvane {
namespace {

using namespace Engine;
using testing::Each, testing::ElementsAre, testing::HasSubstr;

class ArchiveFilesTest : public testing::Test {
protected:
    ArchiveFilesTest() { Files::SetFolder(Files::Folder::Persistent, m_Folder.Path()); }

    WorldState m_World;
    FreshFolder m_Folder;
    std::string m_Main = m_Folder / "archive.dat", m_Backup = m_Folder / "archiveBack.dat";
    LogLines m_Log;
};

// An archive with the number in each of its parts, so that a mixture of two archives shows.
Arhive::ArchiveData Archive(int number, std::size_t abilities = 1) {
    return {.OwnedAbilities = std::vector<Arhive::Ability>(abilities, {.ID = number}), .GamePassedTime = number};
}

int NumberOf(const std::optional<Arhive::ArchiveData>& archive) {  // 0 without an archive, or when it isn't complete
    const bool isWhole = archive && !archive->OwnedAbilities.empty() &&
                         std::ranges::all_of(archive->OwnedAbilities, [&](const auto& ability) {
                             return ability.ID == archive->GamePassedTime;
                         });
    return isWhole ? archive->GamePassedTime : 0;
}

std::string Encoded(int number, std::size_t abilities = 1) { return ArchiveFiles::Encode(Archive(number, abilities)); }

TEST_F(ArchiveFilesTest, TheBackupIsTheSaveBefore) {
    ArchiveFiles files;
    EXPECT_FALSE(files.Exist());
    EXPECT_FALSE(files.Load().has_value());
    for (const int number : {1, 2, 3}) {
        EXPECT_TRUE(files.Save(Encoded(number)).Good);
        EXPECT_EQ(Files::Read(m_Main), Encoded(number));
        EXPECT_EQ(Files::Read(m_Backup).value_or(""), number == 1 ? "" : Encoded(number - 1));
    }
    EXPECT_TRUE(files.Exist());
    EXPECT_THAT(m_Log.Lines, ElementsAre());
}

TEST_F(ArchiveFilesTest, ADamagedFileGivesWayToTheBackup) {
    const std::string whole = Encoded(7), cut = whole.substr(0, whole.size() - 1), empty;
    const std::string isDamaged = "存档损坏，开始读取备用存档", bothAre = "备用存档也损坏，惨！！！";
    const struct {
        std::optional<std::string> Main, Backup;
        int Number;
        std::vector<std::string> Lines;
    } cases[] = {
        {whole, empty, 7, {}},        {cut, whole, 7, {isDamaged}},        {empty, whole, 7, {isDamaged}},
        {std::nullopt, whole, 7, {}}, {cut, std::nullopt, 0, {isDamaged}}, {empty, cut, 0, {isDamaged, bothAre}},
    };
    for (const auto& [main, backup, number, lines] : cases) {
        m_Log.Lines.clear();
        std::filesystem::remove(m_Main), std::filesystem::remove(m_Backup);
        if (main) ASSERT_TRUE(Files::Write(m_Main, *main).Good);
        if (backup) ASSERT_TRUE(Files::Write(m_Backup, *backup).Good);
        EXPECT_EQ(NumberOf(ArchiveFiles().Load()), number);
        std::erase_if(m_Log.Lines, [](const std::string& line) { return line.find(" is kept as ") != line.npos; });
        EXPECT_EQ(m_Log.Lines, lines);
        if (number > 0) EXPECT_EQ(Files::Read(m_Main), whole) << "the next start finds it in its place";
    }
}

TEST_F(ArchiveFilesTest, ABackupCountsAlsoWhenItCannotBeCopiedBack) {
    std::filesystem::create_directory(m_Main);
    ASSERT_TRUE(Files::Write(m_Backup, Encoded(7)).Good);
    EXPECT_EQ(NumberOf(ArchiveFiles().Load()), 7);
    EXPECT_TRUE(std::filesystem::is_directory(m_Main));
}

TEST_F(ArchiveFilesTest, ADamagedFileNeverReplacesTheBackup) {
    ASSERT_TRUE(Files::Write(m_Main, "").Good && Files::Write(m_Backup, Encoded(7)).Good);
    EXPECT_TRUE(ArchiveFiles().Save(Encoded(8)).Good);
    EXPECT_EQ(Files::Read(m_Backup), Encoded(7));
}

// Runs in a child process, which may be killed or have other disks mounted.
pid_t InChild(const std::function<void()>& run) {
    const pid_t child = fork();
    if (child != 0) return child;
    run();
    _exit(testing::Test::HasFailure() ? 1 : 0);
}

TEST_F(ArchiveFilesTest, AKillAtAnyMomentLeavesAWholeArchive) {
    std::mt19937 random(1);
    int number = 0;
    for (int round = 0; round < 30; ++round) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t child = InChild([&] {
            for (int next = number + 1; ArchiveFiles().Save(Encoded(next, 1000)).Good; ++next) {
                if (write(pipes[1], &next, sizeof next) != sizeof next) break;
            }
        });
        for (int saves = 0; saves <= round % 3; ++saves)
            ASSERT_EQ(read(pipes[0], &number, sizeof number), ssize_t(sizeof number));
        for (volatile unsigned spin = random() % 1'000'000; spin > 0; spin = spin - 1) continue;
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        close(pipes[0]), close(pipes[1]);

        const int last = NumberOf(ArchiveFiles().Load());
        EXPECT_GE(last, number);
        std::filesystem::remove(m_Main);
        number = NumberOf(ArchiveFiles().Load());  // the number of the backup
        EXPECT_GE(number, last - 1);
    }
    EXPECT_THAT(m_Log.Lines, ElementsAre());
}

TEST_F(ArchiveFilesTest, AFileThatCannotBeReadIsNeitherReplacedNorRenamed) {
    ASSERT_TRUE(Files::Write(m_Main, Encoded(9)).Good && Files::Write(m_Backup, Encoded(7)).Good);
    ArchiveFiles files;
    {
        const UnreadableFile main(m_Main), backup(m_Backup);
        EXPECT_TRUE(files.Exist());
        EXPECT_FALSE(files.Load().has_value());
        EXPECT_FALSE(ArchiveFiles().Save(Encoded(8)).Good);
    }
    EXPECT_TRUE(files.IsUnreadable());
    EXPECT_FALSE(files.Save(Encoded(8)).Good) << "a new game's progress, although the file can be read again";
    EXPECT_EQ(Files::Read(m_Main), Encoded(9));
    EXPECT_EQ(Files::Read(m_Backup), Encoded(7));
    EXPECT_THAT(m_Log.Lines, Each(HasSubstr("Too many levels")));
}

TEST_F(ArchiveFilesTest, ABackupThatCannotBeReadStaysBesideTheNewSaves) {
    ASSERT_TRUE(Files::Write(m_Main, Encoded(9)).Good && Files::Write(m_Backup, Encoded(7)).Good);
    {
        const UnreadableFile backup(m_Backup);
        ArchiveFiles files;
        EXPECT_EQ(NumberOf(files.Load()), 9);
        EXPECT_TRUE(files.IsUnreadable());
        EXPECT_TRUE(files.Save(Encoded(10)).Good);
    }
    EXPECT_EQ(Files::Read(m_Main), Encoded(10));
    EXPECT_EQ(Files::Read(m_Backup), Encoded(7));
}

TEST_F(ArchiveFilesTest, ALinkWhoseDiskIsNotMountedIsNoMissingFile) {
    const std::string disk = m_Folder / "disk", link = m_Folder / "link";
    ASSERT_TRUE(Files::Write(disk + "/archive.dat", Encoded(9)).Good);
    std::filesystem::create_symlink(disk + "/archive.dat", m_Main);
    std::filesystem::create_symlink(disk, link);
    const auto isNewPlayer = [] {
        ArchiveFiles files;
        return !files.Exist() || files.Load() || !files.IsUnreadable() || files.Save(Encoded(1)).Good;
    };
    std::filesystem::rename(disk, disk + " (away)");
    EXPECT_FALSE(isNewPlayer());
    Files::SetFolder(Files::Folder::Persistent, link);
    EXPECT_FALSE(isNewPlayer()) << "the whole folder is away";
    std::filesystem::rename(disk + " (away)", disk);
    EXPECT_EQ(NumberOf(ArchiveFiles().Load()), 9);
}

// Mounts a disk of 64 KB over the folder. Only this process sees it, and it needs no special rights.
bool MountSmallDisk(const std::string& folder) {
    const std::string user = fmt::format("0 {} 1", getuid()), group = fmt::format("0 {} 1", getgid());
    if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) return false;
    std::ofstream("/proc/self/setgroups") << "deny";
    std::ofstream("/proc/self/uid_map") << user;
    std::ofstream("/proc/self/gid_map") << group;
    return mount("none", folder.c_str(), "tmpfs", 0, "size=64k") == 0;
}

TEST_F(ArchiveFilesTest, AFullDiskCostsNeitherFile) {
    constexpr int NoSmallDisk = 2;
    const pid_t child = InChild([&] {
        if (!MountSmallDisk(m_Folder.Path())) _exit(NoSmallDisk);
        ArchiveFiles files;
        EXPECT_TRUE(files.Save(Encoded(1, 3000)).Good);
        EXPECT_TRUE(files.Save(Encoded(2, 3000)).Good);
        const Files::Outcome full = files.Save(Encoded(3, 20000));
        EXPECT_FALSE(full.Good);
        EXPECT_EQ(full.ResultCode, Files::Outcome::NoSpaceLeft);
        EXPECT_EQ(NumberOf(files.Load()), 2);
        EXPECT_TRUE(files.Save(Encoded(4)).Good) << "a smaller one still fits";
        std::filesystem::remove(m_Main);
        EXPECT_EQ(NumberOf(files.Load()), 2);
    });
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFEXITED(status) && WEXITSTATUS(status) == NoSmallDisk) GTEST_SKIP() << "this system gives no disk to a user";
    EXPECT_EQ(status, 0) << "see above";
}

}  // namespace
}  // namespace Ashvane
