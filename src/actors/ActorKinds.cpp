/*
 * Registers this folder's asset, component and state behaviour types by kind for content files.
 */
#include "actors/DescribeActors.h"
#include "actors/StateCallback.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::Asset, ActorConfiguration);
CONTENT_KIND(Engine::Component, MonsterActor);
CONTENT_KIND(Engine::Component, PlayerActor);
CONTENT_KIND(Engine::StateBehaviour, StateCallback);

}  // namespace Ashvane
