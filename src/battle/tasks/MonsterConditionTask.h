#pragma once

#include "actors/MonsterActor.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// A condition on the monster of a behaviour tree.
using MonsterConditionTask = Engine::ConditionTask<MonsterActor>;

}  // namespace Ashvane
