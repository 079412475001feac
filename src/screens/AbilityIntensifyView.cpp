/*
 * Calls `GiveUp` on the guava as soon as it is handed over, without offering a choice to the
 * player.
 */
#include "screens/AbilityIntensifyView.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "levels/objects/IntensifyGuava.h"

namespace Ashvane {

SCREEN(AbilityIntensify, AbilityIntensifyView);

void AbilityIntensifyView::SetGuava(IntensifyGuava& guava) { guava.GiveUp(); }  // until there are cards

}  // namespace Ashvane
