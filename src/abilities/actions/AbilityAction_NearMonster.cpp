#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Runs an action only while a monster is near the owner. Wishes that strike by themselves are quiet between fights.
class AbilityAction_NearMonster : public AbilityAction {
public:
    float Radius = 0;  // metres around the owner
    std::unique_ptr<AbilityAction> Action;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_NearMonster, (), Radius, Action);

CONTENT_KIND(AbilityAction, AbilityAction_NearMonster);

void AbilityAction_NearMonster::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    const Engine::Transform* const owner = behaviour.OwnerTransform();
    if (owner == nullptr || Action == nullptr) return;
    const auto near = SystemController::MonsterSpawnSystem->GetCharacterByRadius(owner->Position(), Radius);
    if (!near.empty()) behaviour.ProcessAction(*Action, target);
}

}  // namespace Ashvane
