#include "data/ArchiveSystem.h"

#include <chrono>

#include "core/time/Task.h"
#include "engine/app/Loop.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

using Engine::LogLevel;
using Engine::Log::Write;

namespace {

template <class T> bool IsReady(const std::future<T>& result) {
    return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

}  // namespace

ArchiveSystem::ArchiveSystem() {
    Engine::PerWorld<Engine::Loop>().Quitting().Add(Engine::Bind<&ArchiveSystem::FinishSaves>(*this));
}

void ArchiveSystem::Start() {
    ArchiveLoadEndEvent.Add(Engine::Bind<&ArchiveSystem::OnArchiveLoaded>(*this));
    LoadArchive();
}

void ArchiveSystem::OnArchiveLoaded(Arhive::ArchiveData&) {
    ArchiveLoadEndEvent.Remove(Engine::Bind<&ArchiveSystem::OnArchiveLoaded>(*this));
    StartFinish();
}

Arhive::ArchiveData& ArchiveSystem::CreateArchive() {
    constexpr int Felix = 2;
    return m_NowArchive.emplace(Arhive::ArchiveData{.UnLockRoles = {Felix}, .NowRoleId = Felix});
}

void ArchiveSystem::LoadArchive() {
    if (m_Files.Exist()) {
        m_LoadThread = std::async(std::launch::async, [this] { return m_Files.Load(); });
        Task::Create(WaitForLoad());
    } else {
        CreateArchive();
        TellLoaded();
    }
}

Engine::Routine ArchiveSystem::WaitForLoad() {
    while (!IsReady(m_LoadThread)) co_yield Engine::Wait::Frame();
    m_NowArchive = m_LoadThread.get();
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
        const std::lock_guard lock(m_WaitingLock);
        m_Waiting = std::move(archive);
    }
    if (m_SaveThread.valid()) return;
    StartSaveThread();
    Task::Create(WaitForSaves());
}

void ArchiveSystem::StartSaveThread() {
    m_SaveThread = std::async(std::launch::async, [this] { return SaveNewest(); });
}

Engine::Files::Outcome ArchiveSystem::SaveNewest() {
    std::unique_lock lock(m_WaitingLock);
    const std::string archive = std::exchange(m_Waiting, std::nullopt).value();
    lock.unlock();
    return m_Files.Save(archive);
}

Engine::Routine ArchiveSystem::WaitForSaves() {
    while (m_SaveThread.valid()) {
        co_yield Engine::Wait::Frame();
        if (m_SaveThread.valid() && IsReady(m_SaveThread)) EndSaveThread();
    }
    ArchiveSaveEndEvent.Raise();
}

// Another one follows when something has been saved meanwhile.
void ArchiveSystem::EndSaveThread() {
    const Engine::Files::Outcome outcome = m_SaveThread.get();
    if (!outcome.Good) Write(LogLevel::Error, outcome.Text);
    const std::lock_guard lock(m_WaitingLock);
    if (m_Waiting) StartSaveThread();
}

// The last save is on the disk when the game ends.
void ArchiveSystem::FinishSaves() {
    while (m_SaveThread.valid()) EndSaveThread();
}

}  // namespace Ashvane
