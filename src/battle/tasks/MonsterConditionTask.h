#pragma once

#include "actors/MonsterActor.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// What a monster's tree asks about its monster.
using MonsterConditionTask = Engine::ConditionTask<MonsterActor>;

}  // namespace Ashvane
