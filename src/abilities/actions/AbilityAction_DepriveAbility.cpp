/*
 * Lets authored content end the running ability: the action passes the behaviour to its own
 * director, which deprives it. The target plays no part.
 */
#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Ends the ability that the action belongs to.
class AbilityAction_DepriveAbility : public AbilityAction {
public:
    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_DepriveAbility, ());

CONTENT_KIND(AbilityAction, AbilityAction_DepriveAbility);

void AbilityAction_DepriveAbility::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked*) const {
    // A behaviour without a director is left as it is.
    if (behaviour.Director() != nullptr) behaviour.Director()->Deprive(behaviour);
}

}  // namespace Ashvane
