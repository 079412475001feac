/*
 * Takes a behaviour from the pool of the derived class and binds it to this asset, so the caller
 * gets it valid but not yet running.
 */
#include "abilities/AbilityAsset.h"

#include "abilities/AbilityBehaviour.h"

namespace Ashvane {

IAbilityBehaviour& AbilityAsset::CreateBehaviour(AbilityDirector& director, const AbilityDescriptor& descriptor,
                                                 IDamageMaker* damageMaker) const {
    AbilityBehaviour& behaviour = TakeBehaviour();
    behaviour.Initialize(director, *this, descriptor, damageMaker);
    return behaviour;
}

}  // namespace Ashvane
