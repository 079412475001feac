#include "levels/GameLevelProcessHandler.h"

#include "engine/scene/SceneObject.h"
#include "levels/ChallengeLevelRoom.h"

namespace Ashvane {

namespace {

using Tables::LevelType;

struct Process {
    int RewardNum = 0;
    bool CanGenerateMonster = false, GenMonsterWhenEnter = false, RewardGenWhenInit = false;
};

constexpr Process ProcessOf(LevelType levelType) {
    switch (levelType) {
        case LevelType::Transition:
        case LevelType::Encounter:
        case LevelType::Boss:
            return {1, true, true, false};
        case LevelType::Rewards:
            return {1, false, false, true};
        case LevelType::Recover:
            return {2, false, false, true};
        case LevelType::Challenge:
            return {1, true, false, true};
        default:
            return {};
    }
}

}  // namespace

GameLevelRoom& GameLevelProcessHandler::AddRoomScriptByType(Engine::SceneObject& root, LevelType levelType) {
    if (levelType == LevelType::Challenge) return root.Add<ChallengeLevelRoom>();
    return root.Add<GameLevelRoom>();
}

int GameLevelProcessHandler::GetRoomRewardNum(LevelType levelType) { return ProcessOf(levelType).RewardNum; }
bool GameLevelProcessHandler::IsRoomCanGenerateMonster(LevelType levelType) {
    return ProcessOf(levelType).CanGenerateMonster;
}
bool GameLevelProcessHandler::IsGenMonsterWhenEnterRoom(LevelType levelType) {
    return ProcessOf(levelType).GenMonsterWhenEnter;
}
bool GameLevelProcessHandler::IsRewardGenWhenRoomInit(LevelType levelType) {
    return ProcessOf(levelType).RewardGenWhenInit;
}
bool GameLevelProcessHandler::IsRewardRepeatable(const Tables::Prop& reward) {
    return reward.Type == Tables::PropType::BlasphemyFlagstone;
}

}  // namespace Ashvane
