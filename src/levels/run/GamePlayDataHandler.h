#pragma once

#include "data/archive/ArchiveData.h"
#include "data/rows/Enumerations.h"
#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

// What each hero has been through, over all runs. A role of -1 stands for the hero who is played; without one nothing
// is counted.
class GamePlayDataHandler : public BaseDataHandler {
public:
    // The hero's record, made when there is none yet. None without a save, and for -1 without a hero who is played.
    Arhive::GamePlayData* GetGamePlayArchiveByRole(int roleId = -1) const;

    void OnLevelAccess(int levelId, int roleId = -1) const;
    void OnPlayerDeath(int lethalMonsterID, int roleId = -1) const;
    void OnAllLevelPassed(int roleId = -1) const;
    void OnRebirth(int roleId = -1) const;  // back to the hub after a death
    void OnRelive(int roleId = -1) const;   // on the spot, with another life
    void OnRecoverBySpring(int roleId = -1) const;
    void OnFlagstoneAcquire(int flagstoneId, int roleId = -1) const;
    void OnDramaSentencePlayOver(int dramaId, int sentenceId, int roleId = -1) const;

    int GetTargetIdLevelAccessTime(int levelId, int roleId = -1) const;
    int GetTargetTypeLevelAccessTime(Tables::LevelType levelType, int roleId = -1) const;
    int GetFlagstoneAcquireTime(int flagstoneId, int roleId = -1) const;
    const Arhive::DramaData* GetDramaArchiveById(int dramaId, int roleId = -1) const;
};

}  // namespace Ashvane
