#include "levels/LevelKinds.h"

#include "engine/data/Kinds.h"
#include "levels/DescribeMonsterEFInstance.h"

namespace Ashvane {

void AddLevelKinds() { Engine::Kinds<Engine::Component>::Add<MonsterEFInstance>("MonsterEFInstance"); }

}  // namespace Ashvane
