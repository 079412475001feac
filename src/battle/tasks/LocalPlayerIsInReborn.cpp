/*
 * Tells a behaviour tree whether the hero's controller is in a `RebornState` at the moment of the
 * check.
 */
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerController.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/states/PassiveStates.h"
#include "battle/tasks/MonsterConditionTask.h"

namespace Ashvane {

// The hero is rising again.
class LocalPlayerIsInReborn : public MonsterConditionTask {
    bool Check() override;
};

CONTENT_KIND(Engine::TreeNode, LocalPlayerIsInReborn);

bool LocalPlayerIsInReborn::Check() {
    const PlayerActor* const player = Hero();
    // The cast also accepts states derived from `RebornState`. No hero or no current state gives
    // false.
    return player != nullptr && dynamic_cast<const RebornState*>(player->Controller().CurrentState()) != nullptr;
}

}  // namespace Ashvane
