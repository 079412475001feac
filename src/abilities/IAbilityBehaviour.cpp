/*
 * Answers an ability's questions about its owner by way of its director, so without a director
 * there is no owner, no transform and no push direction. The combo kill flag comes from the asset
 * instead and needs no owner.
 */
#include "abilities/IAbilityBehaviour.h"

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityDirector.h"
#include "abilities/GameEvents.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

Engine::Tracked* IAbilityBehaviour::Owner() const {
    const AbilityDirector* const director = Director();
    return director != nullptr ? director->Owner() : nullptr;
}

Engine::Transform* IAbilityBehaviour::OwnerTransform() const {
    const AbilityDirector* const director = Director();
    return director != nullptr ? director->Transform() : nullptr;
}

std::optional<Engine::Vector3> IAbilityBehaviour::PushDirection() const {
    const Engine::Transform* const owner = OwnerTransform();
    return owner != nullptr ? std::optional(owner->Forward()) : std::nullopt;
}

bool IAbilityBehaviour::TriggerComboKill() const { return AbilityAsset().TriggerComboKill; }

// Wraps the ability in a handler, because the listeners are outside code.
void IAbilityBehaviour::OnAreaHit(IDamageTaker& taker) {
    EventDispatcher<GameEvent::AbilityHit>::Invoke({AbilityHandler(this), &taker});
}

}  // namespace Ashvane
