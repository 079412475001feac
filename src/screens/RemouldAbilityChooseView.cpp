/*
 * Handles a hammer by giving it up at once: SetHammer calls GiveUp on it, keeps no reference and
 * offers nothing to choose.
 */
#include "screens/RemouldAbilityChooseView.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "levels/objects/RemouldHammer.h"

namespace Ashvane {

SCREEN(HammerAbilityChoose, RemouldAbilityChooseView);

void RemouldAbilityChooseView::SetHammer(RemouldHammer& hammer) { hammer.GiveUp(); }  // until there are cards

}  // namespace Ashvane
