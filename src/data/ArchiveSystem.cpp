#include "data/ArchiveSystem.h"

#include <utility>

#include "core/helpers/GlobalDefine.h"
#include "core/time/Timer.h"
#include "engine/app/Loop.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/BackgroundWork.h"

namespace Ashvane {

using Engine::LogLevel;
using Engine::Log::Write;

ArchiveSystem::ArchiveSystem() {
    Engine::PerWorld<Engine::Loop>().Quitting().Add(Engine::Bind<&ArchiveSystem::FinishSaves>(*this));
}

// Waits for the background work, which uses this system.
ArchiveSystem::~ArchiveSystem() { Engine::PerWorld<Engine::BackgroundWork>().Finish(); }

void ArchiveSystem::Start() {
    ArchiveLoadEndEvent.Add(Engine::Bind<&ArchiveSystem::OnArchiveLoaded>(*this));
    TrySaving();
    LoadArchive();
}

// The title tells players of a full disk before they play for nothing.
void ArchiveSystem::TrySaving() {
    const Saved tried = Engine::PerWorld<Engine::BackgroundWork>().Start([this] { return m_Files.TrySaving(); });
    tried.Then(Engine::BindClosure(*this, [this](const Saved& ended) {
        if (BeginsToFail(ended.Value())) SaveFailedEvent.Raise();
    }));
}

void ArchiveSystem::OnArchiveLoaded(Arhive::ArchiveData&) {
    ArchiveLoadEndEvent.Remove(Engine::Bind<&ArchiveSystem::OnArchiveLoaded>(*this));
    StartFinish();
}

Arhive::ArchiveData& ArchiveSystem::CreateArchive() {
    constexpr int felix = GlobalDefine::FelixID;
    return m_NowArchive.emplace(Arhive::ArchiveData{.UnLockRoles = {felix}, .NowRoleId = felix});
}

void ArchiveSystem::LoadArchive() {
    if (m_Files.Exist()) {
        const auto archive = Engine::PerWorld<Engine::BackgroundWork>().Start([this] { return m_Files.Load(); });
        archive.Then(Engine::Bind<&ArchiveSystem::OnFilesRead>(*this));
    } else {
        CreateArchive();
        TellLoaded();
    }
}

void ArchiveSystem::OnFilesRead(const Engine::Pending<std::optional<Arhive::ArchiveData>>& archive) {
    m_NowArchive = archive.Value();
    if (!m_NowArchive) {
        if (!IsUnreadable()) Write(LogLevel::Error, "所有存档均已损坏，新建存档");
        CreateArchive();
    }
    TellLoaded();
}

void ArchiveSystem::TellLoaded() {
    Write(LogLevel::Log, "加载存档成功");
    ArchiveLoadEndEvent.Raise(*m_NowArchive);
}

void ArchiveSystem::SaveArchive() {
    std::string archive = ArchiveFiles::Encode(GetNowUserArchive());
    {
        const std::lock_guard lock(m_Lock);
        m_Waiting = std::move(archive);
    }
    BeginWriting();
}

// Starts a task that writes the waiting archive. A task that runs already writes it, too.
void ArchiveSystem::BeginWriting() {
    {
        const std::lock_guard lock(m_Lock);
        if (!m_Waiting || std::exchange(m_Writing, true)) return;
    }
    m_Saved = Engine::PerWorld<Engine::BackgroundWork>().Start([this] { return WriteWaiting(); });
    m_Saved.Then(Engine::Bind<&ArchiveSystem::OnSaved>(*this));
}

// Writes until no archive waits or one can't be written. That one waits for the next attempt, unless it is outdated.
Engine::Files::Outcome ArchiveSystem::WriteWaiting() {
    Engine::Files::Outcome outcome;
    std::unique_lock lock(m_Lock);
    while (m_Waiting && outcome.Good) {
        std::string archive = *std::exchange(m_Waiting, std::nullopt);
        lock.unlock();
        outcome = TrySave(archive);
        lock.lock();
        if (!outcome.Good && !m_Waiting) m_Waiting = std::move(archive);
    }
    m_Writing = false;
    return outcome;
}

Engine::Files::Outcome ArchiveSystem::TrySave(std::string_view archive) const {
    try {
        return m_Files.Save(archive);
    } catch (...) {  // the memory is full, for example
        return {.Good = false, .Text = Engine::Describe(std::current_exception())};
    }
}

// A full disk fails every save: only the first failure is reported, until a save has worked again.
bool ArchiveSystem::BeginsToFail(const Engine::Files::Outcome& outcome) {
    const bool isFirst = !std::exchange(m_LastFailed, !outcome.Good) && !outcome.Good;
    if (isFirst) Write(LogLevel::Error, outcome.Text);
    return isFirst;
}

void ArchiveSystem::OnSaved(const Saved& saved) {
    if (BeginsToFail(saved.Value())) SaveFailedEvent.Raise();
    if (!saved.Value().Good) TryAgainLater();
    if (saved.State() != m_Saved.State()) return;  // a later save has begun, and tells of its end
    m_Saved = {};                                  // the outcome has been reported
    {
        const std::lock_guard lock(m_Lock);
        if (m_Writing || m_Waiting) return;  // an archive that was saved in the meantime, or one that failed
    }
    ArchiveSaveEndEvent.Raise();
}

void ArchiveSystem::TryAgainLater() {
    constexpr float Pause = 10;  // seconds
    if (std::exchange(m_WillTryAgain, true)) return;
    Timer::DelayAction(Pause, Engine::BindClosure(*this, [this] {
                           m_WillTryAgain = false;
                           BeginWriting();
                       }));
}

// Waits until the last save is on the disk, and tries a failed one once more. The outcomes are read here, since no
// further frame calls `OnSaved`.
void ArchiveSystem::FinishSaves() {
    Engine::PerWorld<Engine::BackgroundWork>().Finish();
    if (m_Saved.Done()) BeginsToFail(m_Saved.Value());
    BeginsToFail(WriteWaiting());
}

}  // namespace Ashvane
