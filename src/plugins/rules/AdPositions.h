#pragma once

#include "plugins/Fwd.h"

// Places in the game that offer ads. Their numbers are the keys of stored counters and of the tables of rewards.
namespace Halvexkit {

enum class RewardedVideoPositionEnum {
    E_RefreshLevelEntrance = 1,
    E_AdDialog = E_RefreshLevelEntrance,
    E_Energy = 2,
    E_RefreshGod = E_Energy,
    E_GameBoost = 3,
    E_RefreshStrengthGod = E_GameBoost,
    E_RefreshDailyTask = 4,
    E_RefreshModifyGod = E_RefreshDailyTask,
    E_GameWin = 5,
    E_Rebirth = E_GameWin,
    E_AskForEnergy = 6,
    E_DailyBonus = 7,
    E_UpgradeCook = 8,
    E_CloseStore = 9,
    E_NoDieChallengeEnergy = 10,
    E_LevelStartOrRetry = 11,
    E_RewardBoxFromLevel = 12,
    E_MoreGuest = 13,
    E_MainScene = 14,
};

enum class InterstitialEnumeration {
    E_EnterGame,
    E_Background,
    E_ReturnChooseScene,
    E_DailyTaskReward,
    E_PopupClose,
};

}  // namespace Halvexkit
