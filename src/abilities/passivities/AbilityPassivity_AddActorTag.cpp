/*
 * Gives an actor a tag for as long as an ability is held. Enable starts an effect that adds the
 * tag, and Undo takes the same tag away again.
 */
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/PassivityEffect.h"
#include "actors/Actor.h"
#include "actors/DescribeActorTag.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Gives the owner a tag.
class AbilityPassivity_AddActorTag : public AbilityPassivity {
public:
    ActorTag Tag = ActorTag::None;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_AddActorTag, (), Tag);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_AddActorTag);

class AbilityPassivity_AddActorTag::Effect : public PassivityEffect {
public:
    void Begin(Actor& owner, ActorTag tag) {
        // Owner and tag are kept for Undo, which gets no arguments.
        m_Owner = &owner;
        m_Tag = tag;
        owner.AddTag(tag);
    }

protected:
    void Undo() override { m_Owner->RemoveTag(m_Tag); }

private:
    Actor* m_Owner = nullptr;  // outlives the abilities
    ActorTag m_Tag = ActorTag::None;
};

void AbilityPassivity_AddActorTag::Enable(IAbilityBehaviour& behaviour) const {
    auto* const owner = behaviour.OwnerAs<Actor>();
    // For an owner that isn't an Actor no effect is started, so there is nothing to undo.
    if (owner != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*owner, Tag);
}

}  // namespace Ashvane
