/*
 * Looks up the chosen actor and has that actor's own buff director acquire the buff, with this
 * ability passed along as its origin.
 */
#include "abilities/BuffDirector.h"
#include "abilities/DescribeAbilities.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/Actor.h"
#include "data/rows/Buff.h"
#include "data/tables/RowID.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Gives a buff to the owner or the target, if that actor is alive.
class AbilityAction_AttachBuff : public AbilityAction {
public:
    AbilityTarget Target = AbilityTarget::Self;
    Tables::RowID<Tables::Buff> BuffID;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_AttachBuff, (), Target, BuffID);

CONTENT_KIND(AbilityAction, AbilityAction_AttachBuff);

void AbilityAction_AttachBuff::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    auto* const actor = dynamic_cast<Actor*>(Choose(Target, behaviour, target));
    // An action may run late, after a delay or a bullet's flight, so the actor can be gone or dead
    // by now.
    if (actor == nullptr || !actor->IsAlive()) return;
    actor->BuffDirector().Acquire(BuffID, behaviour);
}

}  // namespace Ashvane
