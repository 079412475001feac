/*
 * Goes through the flagstone's wishes in order and stops at the first one that `Acquire` accepts.
 * Null wishes and refused ones are passed over.
 */
#include "screens/AbilityChooseView.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "levels/objects/BlasphemyFlagstone.h"

namespace Ashvane {

SCREEN(AbilityChoose, AbilityChooseView);

// Until there are cards, the first one is taken.
void AbilityChooseView::SetFlagstoneInfo(BlasphemyFlagstone& stone) {
    PlayerActor* const hero = SystemController::LocalPlayerSystem->GetPlayerRole();
    for (const auto& [wish, quality] : stone.StoneInfo.Wishes) {
        if (hero != nullptr && wish != nullptr && hero->GodWish().Acquire(*wish, 1, quality)) break;
    }
    // Reached in every case, also when there is no hero or no wish was acquired.
    stone.GiveUp();
}

}  // namespace Ashvane
