/*
 * Checks how the player's progress is loaded at the start and written later, against real files in
 * the folder of a test world. Start schedules the system and passes the frame in which the files
 * are read, so a test puts its files there first. SaveArchive writes in the background, and saves
 * that wait are merged into the newest. The failure tests put a directory where the main file
 * belongs, then clear it away and look for the retry. ArchiveFiles().Load() reads the files anew,
 * apart from the system's own memory.
 */
#include "data/ArchiveSystem.h"

#include <fcntl.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "core/systems/SystemController.h"
#include "data/DataSystems.h"
#include "engine/app/Start.h"
#include "engine/files/Files.h"
#include "support/Shortages.h"

namespace Ashvane {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

class SavesAtTheEnd : public Engine::Component {
protected:
    // Saves at a moment when no further frame will come, so the end of the world itself has to
    // finish the write.
    void OnQuit() override {
        SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime = 4;
        SystemController::ArchiveSystem->SaveArchive();
    }
};

class ArchiveSystemTest : public testing::Test {
protected:
    ArchiveSystem& Start() {
        ArchiveSystem& system = *SystemController::ArchiveSystem;
        system.Schedule({});
        system.ArchiveSaveEndEvent.Add(Engine::BindClosure(m_Listener, [this] { ++m_SavesEnded; }));
        m_World->Frame();  // no frame passes while the files are read or written
        EXPECT_TRUE(system.StartFinished());
        return system;
    }

    // Has to stand before the two paths, which are asked for in the folder that this world sets
    // up.
    std::optional<DataWorld> m_World{std::in_place};
    std::string m_Main = Engine::Files::Path(Engine::Files::Folder::Persistent, "archive.dat");
    std::string m_Backup = Engine::Files::Path(Engine::Files::Folder::Persistent, "archiveBack.dat");
    Engine::Tracked m_Listener;
    int m_SavesEnded = 0;
};

TEST_F(ArchiveSystemTest, ANewPlayerBeginsWithFelix) {
    ArchiveSystem& system = Start();
    EXPECT_THAT(system.GetNowUserArchive().UnLockRoles, ElementsAre(2));
    EXPECT_EQ(system.GetNowUserArchive().NowRoleId, 2);
    // This is about the archive in memory and holds before any file exists.
    EXPECT_TRUE(system.BArchiveExist());
    EXPECT_FALSE(std::filesystem::exists(m_Main)) << "nothing has been saved yet";
}

TEST_F(ArchiveSystemTest, ThePlayerGoesOnWhereHeLeft) {
    ASSERT_TRUE(Engine::Files::Write(m_Main, ArchiveFiles::Encode({.NowRoleId = 1, .GamePassedTime = 3})).Good);
    EXPECT_EQ(Start().GetNowUserArchive().GamePassedTime, 3);
    EXPECT_THAT(m_World->Lines(), Contains("加载存档成功"));
}

TEST_F(ArchiveSystemTest, TwoDamagedFilesMeanANewPlayer) {
    // An empty main file counts as damaged, not as missing; the message about damaged archives
    // shows it.
    ASSERT_TRUE(Engine::Files::Write(m_Main, "").Good && Engine::Files::Write(m_Backup, "damaged").Good);
    EXPECT_EQ(Start().GetNowUserArchive().NowRoleId, 2);
    EXPECT_THAT(m_World->Lines(), Contains("所有存档均已损坏，新建存档"));
}

TEST_F(ArchiveSystemTest, TheNewestOfSeveralSavesIsKept) {
    ArchiveSystem& system = Start();
    for (const int bosses : {1, 2, 3}) {
        system.GetNowUserArchive().GamePassedTime = bosses;
        system.SaveArchive();
    }
    // The end of a save is told in a frame, not from within SaveArchive.
    EXPECT_EQ(m_SavesEnded, 0);
    m_World->Frame();
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 3);
    m_World->Frames(5);
    // Three saves, one report: those that had to wait became one, and the newest was written.
    EXPECT_EQ(m_SavesEnded, 1);

    system.CreateArchive();
    system.SaveArchive();
    m_World->Frame();
    EXPECT_EQ(m_SavesEnded, 2);
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 0);
}

TEST_F(ArchiveSystemTest, ASaveMadeWhileTheGameQuitsIsWritten) {
    Start().SaveArchive();
    Engine::CreateObject("Room").Add<SavesAtTheEnd>();
    Engine::EndWorld();
    // Read right after EndWorld, which therefore returns only when the file is complete. The 4
    // comes from OnQuit and replaces the save made before it.
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 4);
}

TEST_F(ArchiveSystemTest, AWaitingSaveIsWrittenAlsoWhenAllSystemsHaveEnded) {
    ArchiveSystem& system = Start();
    for (const int bosses : {1, 2}) {
        system.GetNowUserArchive().GamePassedTime = bosses;
        system.SaveArchive();
    }
    SystemController::ExitAll();
    m_World->Frame();
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 2);
    EXPECT_EQ(m_SavesEnded, 1);
}

TEST_F(ArchiveSystemTest, AFolderThatMayNotBeEnteredMeansANewPlayer) {
    const std::string circle = m_World->Folder() + "/circle";
    // A link to itself can't be resolved, so each path through it fails with an error other than a
    // missing file. Permission bits would not stop a test that runs as root.
    std::filesystem::create_symlink(circle, circle);
    Engine::Files::SetFolder(Engine::Files::Folder::Persistent, circle);
    EXPECT_EQ(Start().GetNowUserArchive().NowRoleId, 2);
    // The system keeps this apart from damage, because the archives may be intact behind the
    // folder.
    EXPECT_TRUE(SystemController::ArchiveSystem->IsUnreadable());
    EXPECT_THAT(m_World->Lines(), Not(Contains("所有存档均已损坏，新建存档")));
}

TEST_F(ArchiveSystemTest, ASaveThatFailedIsTriedAgain) {
    ArchiveSystem& system = Start();
    const auto failWith = [&](int bosses) {
        std::filesystem::remove_all(m_Main);
        // A directory with something in it can't be replaced by a file, so the write fails until
        // it is removed.
        std::filesystem::create_directories(m_Main + "/in the way");
        system.GetNowUserArchive().GamePassedTime = bosses;
        system.SaveArchive();
        // The failure has to happen while the directory is still there.
        m_World->Frames(2);
        std::filesystem::remove_all(m_Main);
    };
    failWith(1);
    // No new SaveArchive is called; the system tries again by itself within these 15 seconds.
    m_World->Run(15, 0.5f);
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 1);
    // The failed attempt isn't reported as an end, only the one that worked.
    EXPECT_EQ(m_SavesEnded, 1);
    failWith(2);
    // Quitting doesn't wait for the next attempt but writes at once, as the load below follows
    // without a frame.
    Engine::PerWorld<Engine::Loop>().Quitting().Raise();
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 2) << "at the end of the game";
}

TEST_F(ArchiveSystemTest, ANewerSaveOutlivesTheFailureOfAnOlderOne) {
    ArchiveSystem& system = Start();
    const auto save = [&](int bosses) {
        system.GetNowUserArchive().GamePassedTime = bosses;
        system.SaveArchive();
    };
    ASSERT_EQ(mkfifo(m_Main.c_str(), 0600), 0);  // holds the first save, which reads the file before it
    save(1);
    // Opening a pipe for writing blocks until a reader has it open. When this returns, the first
    // save is under way and stuck in its read.
    const int held = open(m_Main.c_str(), O_WRONLY | O_CLOEXEC);
    save(2);
    // Removes just the name. The first save still reads from the open pipe, while its later write
    // will meet the directory.
    std::filesystem::remove(m_Main);
    std::filesystem::create_directories(m_Main + "/in the way");
    // With the last writer gone the read ends, and the first save goes on to its failure.
    close(held);
    m_World->Frames(2);
    EXPECT_TRUE(system.CantSave());
    std::filesystem::remove_all(m_Main);
    m_World->Run(15, 0.5f);
    EXPECT_FALSE(system.CantSave());
    // The retry must bring the newer 2, not the 1 of the save that failed first.
    EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, 2);
}

TEST_F(ArchiveSystemTest, ProgressIsSavedAlsoWithoutAThread) {
    ArchiveSystem& system = Start();
    // While this lives no thread can be started, so SaveArchive has to write before it returns.
    // That is why no frame passes ahead of the load.
    const Engine::NoThreadLeft shortage;
    for (const int bosses : {1, 2}) {
        system.GetNowUserArchive().GamePassedTime = bosses;
        system.SaveArchive();
        EXPECT_EQ(ArchiveFiles().Load()->GamePassedTime, bosses);
    }
}

TEST_F(ArchiveSystemTest, TheFirstOfSeveralFailedSavesIsReported) {
    ArchiveSystem& system = Start();
    int heard = 0;
    system.SaveFailedEvent.Add(Engine::BindClosure(m_Listener, [&] { ++heard; }));
    // Counts the lines that match in full, path included.
    const auto told = [&] { return std::ranges::count(m_World->Lines(), m_Main + ": Is a directory"); };
    const auto save = [&] {
        system.SaveArchive();
        m_World->Frames(2);
    };
    std::filesystem::create_directories(m_Main + "/in the way");
    for (int time = 0; time < 3; ++time) save();
    Engine::PerWorld<Engine::Loop>().Quitting().Raise();
    // Three saves and the attempt at the end failed, but a row of failures is told once.
    EXPECT_EQ(told(), 1);
    EXPECT_EQ(heard, 1);

    std::filesystem::remove_all(m_Main);
    // A save that works ends the row, so the next failure is news again.
    save();
    std::filesystem::remove_all(m_Main);
    std::filesystem::create_directories(m_Main + "/in the way");
    save();
    EXPECT_EQ(heard, 2) << "one has worked in between";
    std::filesystem::remove_all(m_Main);
    save();
    std::filesystem::remove_all(m_Main);
    std::filesystem::create_directories(m_Main + "/in the way");
    system.SaveArchive();
    // Raised directly after the save, so the failure has to be written down during the quitting
    // itself.
    Engine::PerWorld<Engine::Loop>().Quitting().Raise();
    EXPECT_EQ(told(), 3) << "also when no frame follows";
}

}  // namespace
}  // namespace Ashvane
