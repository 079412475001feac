#pragma once

#include <future>
#include <mutex>
#include <optional>
#include <string>

#include "core/systems/SystemBase.h"
#include "data/archive/ArchiveData.h"
#include "data/archive/ArchiveFiles.h"
#include "engine/base/Event.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Owns the player's progress. Others change it in place and ask to save it. Files are read and written in the
// background; only when the game quits does it wait for them.
class ArchiveSystem : public SystemBase {
public:
    ArchiveSystem();

    Arhive::ArchiveData& GetNowUserArchive() {
        return m_NowArchive.value();
    }  // there is one once the system has started
    void SetNowArchive(Arhive::ArchiveData archive) { m_NowArchive = std::move(archive); }
    Arhive::ArchiveData& CreateArchive();  // a new one, in place of the current
    bool BArchiveExist() const { return m_NowArchive.has_value() || m_Files.Exist(); }

    // As it is now. Of several that wait for the disk only the newest is written.
    void SaveArchive();

    Engine::Event<Arhive::ArchiveData&> ArchiveLoadEndEvent;
    Engine::Event<> ArchiveSaveEndEvent;  // nothing is left to write

protected:
    void Start() override;

private:
    void OnArchiveLoaded(Arhive::ArchiveData&);
    void LoadArchive();
    Engine::Routine WaitForLoad();
    void TellLoaded();

    void StartSaveThread();
    Engine::Files::Outcome SaveNewest();  // what the save thread does
    Engine::Routine WaitForSaves();
    void EndSaveThread();
    void FinishSaves();

    const ArchiveFiles m_Files;
    std::optional<Arhive::ArchiveData> m_NowArchive;

    std::mutex m_WaitingLock;
    std::optional<std::string> m_Waiting;  // the newest archive that no thread has taken yet

    // Valid while they run. Last, so that their end is waited for before anything that they use is gone.
    std::future<std::optional<Arhive::ArchiveData>> m_LoadThread;
    std::future<Engine::Files::Outcome> m_SaveThread;
};

}  // namespace Ashvane
