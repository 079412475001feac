#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "core/systems/SystemBase.h"
#include "data/archive/ArchiveData.h"
#include "data/archive/ArchiveFiles.h"
#include "engine/base/Event.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Owns the player's progress. Other classes change it in place and then call `SaveArchive`. Files are read and written
// in the background; only the end of the game waits for them.
class ArchiveSystem : public SystemBase {
public:
    ArchiveSystem();
    ~ArchiveSystem() override;

    Arhive::ArchiveData& GetNowUserArchive() { return m_NowArchive.value(); }  // only after this system's start
    void SetNowArchive(Arhive::ArchiveData archive) { m_NowArchive = std::move(archive); }
    Arhive::ArchiveData& CreateArchive();  // replaces the progress by that of a new player
    // Saved progress exists that can't be read. It stays as it is, and this run's progress may not be saved.
    bool IsUnreadable() const { return m_Files.IsUnreadable(); }
    bool BArchiveExist() const { return m_NowArchive.has_value() || m_Files.Exist(); }

    // Saves the current state. While the disk is busy, only the newest state waits to be written. When that fails, it
    // is tried again every few seconds and at the end of the game.
    void SaveArchive();
    // The last save has failed, or there was no room for one when the game started.
    bool CantSave() const { return m_LastFailed; }

    Engine::Event<Arhive::ArchiveData&> ArchiveLoadEndEvent;
    Engine::Event<> ArchiveSaveEndEvent;  // raised when nothing is left to write
    Engine::Event<> SaveFailedEvent;      // raised for the first of several failures in a row

protected:
    void Start() override;

private:
    using Saved = Engine::Pending<Engine::Files::Outcome>;

    void OnArchiveLoaded(Arhive::ArchiveData&);
    void LoadArchive();
    void OnFilesRead(const Engine::Pending<std::optional<Arhive::ArchiveData>>& archive);
    void TellLoaded();
    void TrySaving();

    void BeginWriting();
    Engine::Files::Outcome WriteWaiting();
    Engine::Files::Outcome TrySave(std::string_view archive) const;
    void OnSaved(const Saved& saved);
    void TryAgainLater();
    bool BeginsToFail(const Engine::Files::Outcome& outcome);
    void FinishSaves();

    ArchiveFiles m_Files;
    std::optional<Arhive::ArchiveData> m_NowArchive;
    Saved m_Saved;  // the newest save, until its outcome is reported
    bool m_LastFailed = false, m_WillTryAgain = false;

    std::mutex m_Lock;                     // guards the two fields below
    std::optional<std::string> m_Waiting;  // the newest archive that isn't written yet
    bool m_Writing = false;
};

}  // namespace Ashvane
