/*
 * Ties two component classes to the names that content uses; changing a string breaks the content
 * that names it.
 */
#include "battle/BattleKinds.h"

#include "battle/effects/DescribeVFXInstance.h"
#include "battle/sounds/AudioElement.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

void AddBattleKinds() {
    using Engine::Component;
    using Engine::Kinds;
    Kinds<Component>::Add<AudioElement>("AudioElement");
    Kinds<Component>::Add<VFXInstance>("VFXInstance");
}

}  // namespace Ashvane
