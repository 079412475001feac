#pragma once

#include <mutex>
#include <optional>
#include <string>

#include "core/systems/SystemBase.h"
#include "data/archive/ArchiveData.h"
#include "data/archive/ArchiveFiles.h"
#include "engine/base/Event.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Owns the player's progress. Others change it in place and ask to save it. Files are read and written in the
// background; only when the game quits does it wait for them.
class ArchiveSystem : public SystemBase {
public:
    ArchiveSystem();
    ~ArchiveSystem() override;

    Arhive::ArchiveData& GetNowUserArchive() { return m_NowArchive.value(); }  // once the system has started
    void SetNowArchive(Arhive::ArchiveData archive) { m_NowArchive = std::move(archive); }
    Arhive::ArchiveData& CreateArchive();  // a new one, in place of the current
    bool BArchiveExist() const { return m_NowArchive.has_value() || m_Files.Exist(); }

    // As it is now. Of several that wait for the disk only the newest is written.
    void SaveArchive();
    bool SavesNothing = false;  // somebody only tries something: the files stay as they are

    Engine::Event<Arhive::ArchiveData&> ArchiveLoadEndEvent;
    Engine::Event<> ArchiveSaveEndEvent;  // nothing is left to write
    Engine::Event<> SaveFailedEvent;      // the first of several that fail in a row

protected:
    void Start() override;

private:
    using Saved = Engine::Pending<Engine::Files::Outcome>;

    void OnArchiveLoaded(Arhive::ArchiveData&);
    void LoadArchive();
    void OnFilesRead(const Engine::Pending<std::optional<Arhive::ArchiveData>>& archive);
    void TellLoaded();

    Engine::Files::Outcome WriteWaiting();  // on a thread of its own, until nothing waits
    std::optional<std::string> TakeWaiting();
    void OnSaved(const Saved& saved);
    bool BeginsToFail(const Engine::Files::Outcome& outcome);
    void FinishSaves();

    const ArchiveFiles m_Files;
    std::optional<Arhive::ArchiveData> m_NowArchive;
    Saved m_Saved;  // the newest, until it is told how it went
    bool m_LastFailed = false;

    std::mutex m_Lock;                     // over what the writing thread shares
    std::optional<std::string> m_Waiting;  // the newest archive that isn't written yet
    bool m_Writing = false;
};

}  // namespace Ashvane
