#pragma once

#include "data/archive/ArchiveData.h"
#include "data/rows/Enumerations.h"
#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

// Counts events for each hero over all runs. A `roleId` of -1 stands for the current hero; without one nothing is
// counted.
class GamePlayDataHandler : public BaseDataHandler {
public:
    // The hero's record, which is added to the save if missing. None without a save, and for -1 without a current hero.
    Arhive::GamePlayData* GetGamePlayArchiveByRole(int roleId = -1) const;

    void OnLevelAccess(int levelId, int roleId = -1) const;
    void OnPlayerDeath(int lethalMonsterID, int roleId = -1) const;
    void OnAllLevelPassed(int roleId = -1) const;
    void OnRebirth(int roleId = -1) const;  // the hero returns to the hub after a death
    void OnRelive(int roleId = -1) const;   // the hero uses another life on the spot
    void OnRecoverBySpring(int roleId = -1) const;
    void OnFlagstoneAcquire(int flagstoneId, int roleId = -1) const;
    void OnDramaSentencePlayOver(int dramaId, int sentenceId, int roleId = -1) const;

    int GetTargetIdLevelAccessTime(int levelId, int roleId = -1) const;
    int GetTargetTypeLevelAccessTime(Tables::LevelType levelType, int roleId = -1) const;
    int GetFlagstoneAcquireTime(int flagstoneId, int roleId = -1) const;
    const Arhive::DramaData* GetDramaArchiveById(int dramaId, int roleId = -1) const;
};

}  // namespace Ashvane
