#include "data/ArchiveSystem.h"

#include <utility>

#include "core/helpers/GlobalDefine.h"
#include "engine/app/Loop.h"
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
    LoadArchive();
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
        Write(LogLevel::Error, "所有存档均已损坏，新建存档");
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
        if (std::exchange(m_Writing, true)) return;  // the running task writes this archive too
    }
    m_Saved = Engine::PerWorld<Engine::BackgroundWork>().Start([this] { return WriteWaiting(); });
    m_Saved.Then(Engine::Bind<&ArchiveSystem::OnSaved>(*this));
}

Engine::Files::Outcome ArchiveSystem::WriteWaiting() {
    Engine::Files::Outcome outcome;
    while (const std::optional<std::string> archive = TakeWaiting()) outcome = m_Files.Save(*archive);
    return outcome;
}

std::optional<std::string> ArchiveSystem::TakeWaiting() {
    const std::lock_guard lock(m_Lock);
    m_Writing = m_Waiting.has_value();
    return std::exchange(m_Waiting, std::nullopt);
}

// A full disk fails every save: only the first failure is reported, until a save has worked again.
bool ArchiveSystem::BeginsToFail(const Engine::Files::Outcome& outcome) {
    const bool isFirst = !std::exchange(m_LastFailed, !outcome.Good) && !outcome.Good;
    if (isFirst) Write(LogLevel::Error, outcome.Text);
    return isFirst;
}

void ArchiveSystem::OnSaved(const Saved& saved) {
    if (BeginsToFail(saved.Value())) SaveFailedEvent.Raise();
    if (saved.State() == m_Saved.State()) m_Saved = {};  // the outcome has been reported
    {
        const std::lock_guard lock(m_Lock);
        if (m_Writing) return;  // another task writes an archive that was saved in the meantime
    }
    ArchiveSaveEndEvent.Raise();
}

// Waits until the last save is on the disk. Its outcome is read here, since no further frame calls `OnSaved`.
void ArchiveSystem::FinishSaves() {
    Engine::PerWorld<Engine::BackgroundWork>().Finish();
    if (m_Saved.Done()) BeginsToFail(m_Saved.Value());
}

}  // namespace Ashvane
