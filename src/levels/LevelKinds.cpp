/*
 * Makes MonsterEFInstance a kind of component that content may hold.
 */
#include "engine/data/Kinds.h"
#include "levels/DescribeMonsterEFInstance.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, MonsterEFInstance);

}  // namespace Ashvane
