/*
 * Changes the monster's stop flag and the speed of its move animation together, so that legs and
 * body agree.
 */
#include "battle/tasks/MonsterActionTask.h"

#include "battle/LocalPlayerSystem.h"

namespace Ashvane {

void MonsterActionTask::Halt() const {
    Self()->Stop(true);
    Self()->SetMoveAnimationSpeed(0);
}

void MonsterActionTask::SetWalking() const {
    Self()->Stop(false);
    Self()->SetMoveAnimationSpeed(1);
}

PlayerActor* MonsterActionTask::Player() { return Hero(); }

}  // namespace Ashvane
