#pragma once

#include <string_view>

#include "engine/base/Maths.h"

// Names and numbers of the rooms.
namespace Ashvane::GameLevelSystemDefine {

// Names of the objects in a room's scene. All but the first are children of the first.
inline constexpr std::string_view SceneGameplayGroup = "@Gameplay";
inline constexpr std::string_view GameLevelStartPointTransform = "@StartPoint";
inline constexpr std::string_view GameLevelEntranceTransform = "@RoomEntrance";
inline constexpr std::string_view GameLevelMonsterGenTransform = "@MonsterGen";
inline constexpr std::string_view GameLevelRewardGenTransform = "@RewardGen";
inline constexpr std::string_view GameLevelCameraReachableArea = "@CameraReachableArea";

namespace Reward {

// Ids of the rows of props.
inline constexpr int BlasphemyFlagstone = 1001;
inline constexpr int Health = 1;
inline constexpr int InitialGold = 2;
inline constexpr int RebirthTime = 3;

// Indices in the lists of weights. Each category of rewards has its own list.
namespace RandomWeightIndex {
inline constexpr int Gold = 0, Curse = 0;
inline constexpr int BuildingMaterial = 1;
inline constexpr int Oblation = 2;
inline constexpr int IntensifyGuava = 3, BlasphemyFlagstone = 3;
inline constexpr int StoneHeart = 4, DoubleGod = 4;
inline constexpr int Hammer = 5;
}  // namespace RandomWeightIndex

}  // namespace Reward

namespace GodWish {

inline constexpr int FlagstoneWishSlotNum = 3;
inline constexpr int NumOfMinorWishLayer = 2;
inline constexpr int NumOfWishQuality = 4;
inline constexpr int NumOfMainWishSlot = 3;
inline constexpr int NumOfAllWishSlot = 4;
inline constexpr int MaxQuality = 4;

// Colours of the qualities 1 to 4.
inline constexpr Engine::Color White{1, 1, 1, 1};
inline constexpr Engine::Color Blue{0.05882352f, 0.3499223f, 0.8313726f, 1};
inline constexpr Engine::Color Purple{0.5673863f, 0.2080367f, 0.8018868f, 1};
inline constexpr Engine::Color Orange{0.8396226f, 0.3976361f, 0.06732824f, 1};

}  // namespace GodWish

}  // namespace Ashvane::GameLevelSystemDefine
