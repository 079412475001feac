#include "levels/GameLevelProcessHandler.h"

#include "data/RoomProcess.h"
#include "engine/scene/SceneObject.h"
#include "levels/ChallengeLevelRoom.h"

namespace Ashvane {

using Tables::LevelType;

GameLevelRoom& GameLevelProcessHandler::AddRoomScriptByType(Engine::SceneObject& root, LevelType levelType) {
    if (levelType == LevelType::Challenge) return root.Add<ChallengeLevelRoom>();
    return root.Add<GameLevelRoom>();
}

int GameLevelProcessHandler::GetRoomRewardNum(LevelType levelType) { return RoomProcessOf(levelType).RewardNum; }
bool GameLevelProcessHandler::IsRoomCanGenerateMonster(LevelType levelType) {
    return RoomProcessOf(levelType).CanGenerateMonster;
}
bool GameLevelProcessHandler::IsGenMonsterWhenEnterRoom(LevelType levelType) {
    return RoomProcessOf(levelType).GenMonsterWhenEnter;
}
bool GameLevelProcessHandler::IsRewardGenWhenRoomInit(LevelType levelType) {
    return RoomProcessOf(levelType).RewardGenWhenInit;
}
bool GameLevelProcessHandler::IsRewardRepeatable(const Tables::Prop& reward) {
    return reward.Type == Tables::PropType::BlasphemyFlagstone;
}

}  // namespace Ashvane
