#pragma once

#include "data/archive/ArchiveData.h"

namespace Ashvane {

// What each hero has been through.
class GamePlayDataHandler {
public:
    // The hero's record, made when there is none yet. None without a save, and for -1 without a hero who is played.
    Arhive::GamePlayData* GetGamePlayArchiveByRole(int roleId = -1) const;
    void OnPlayerDeath(int lethalMonsterID, int roleId = -1) const;
    void OnRelive(int roleId = -1) const;
};

}  // namespace Ashvane
