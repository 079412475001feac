/*
 * Makes the marker of the reward's place available to content.
 */
#include "levels/RewardGenPoint.h"

#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, RewardGenPoint);

}  // namespace Ashvane
