/*
 * Gives the places and interstitials their names as text, which CheckAdConfigs uses in its
 * reports. The order within a list matters where numbers coincide: 5 is reported as E_GameWin, not
 * as E_Rebirth.
 */
#pragma once

#include "engine/data/Describe.h"
#include "plugins/rules/AdPositions.h"

// A place with two names is reported by the first one.
DESCRIBE_ENUM(Halvexkit::RewardedVideoPositionEnum, E_RefreshLevelEntrance, E_AdDialog, E_Energy, E_RefreshGod,
              E_GameBoost, E_RefreshStrengthGod, E_RefreshDailyTask, E_RefreshModifyGod, E_GameWin, E_Rebirth,
              E_AskForEnergy, E_DailyBonus, E_UpgradeCook, E_CloseStore, E_NoDieChallengeEnergy, E_LevelStartOrRetry,
              E_RewardBoxFromLevel, E_MoreGuest, E_MainScene);
DESCRIBE_ENUM(Halvexkit::InterstitialEnumeration, E_EnterGame, E_Background, E_ReturnChooseScene, E_DailyTaskReward,
              E_PopupClose);
