/*
 * Shows the name of a wish on a button and takes that wish from the hero on a tap. `SetGodWish`
 * must come before the tap, as it stores the id that `Deprive` looks up.
 */
#include "screens/debug/GmViewAndDepriveBtn.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "data/DataTableSystem.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"

DESCRIBE(Ashvane::GmViewAndDepriveBtn, (), TargetButton, TargetText);

namespace Ashvane {

CONTENT_KIND(Engine::Component, GmViewAndDepriveBtn);

void GmViewAndDepriveBtn::OnWake() { TargetButton->Clicked.Add(Engine::Bind<&GmViewAndDepriveBtn::Deprive>(*this)); }

void GmViewAndDepriveBtn::SetGodWish(int wishId) {
    m_GodWishId = wishId;
    TargetText->Content = Table().GodWishByID.At(wishId).Name;
    Object().SetActive(true);
}

void GmViewAndDepriveBtn::Deprive() {
    PlayerActor* const hero = Hero();
    // Ownership is checked at the tap, because the hero may have lost the wish since the button
    // was set. In that case, or without a hero, the button stays visible.
    Gameplay::GodWishAbility* const owned = hero != nullptr ? hero->GodWish().TryGetOwned(m_GodWishId) : nullptr;
    if (owned == nullptr) return;
    hero->GodWish().Deprive(*owned);
    Object().SetActive(false);
}

}  // namespace Ashvane
