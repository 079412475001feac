#include <algorithm>
#include <array>

#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/MonsterActor.h"
#include "core/helpers/LayerDefine.h"
#include "engine/data/Kinds.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Runs an action only while a monster is near the owner. Wishes that strike by themselves are quiet between fights.
class AbilityAction_NearMonster : public AbilityAction {
public:
    float Radius = 0;  // metres around the owner
    std::unique_ptr<AbilityAction> Action;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityAction_NearMonster, (), Radius, Action);

namespace Ashvane {

CONTENT_KIND(AbilityAction, AbilityAction_NearMonster);

void AbilityAction_NearMonster::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    const Engine::Transform* const owner = behaviour.OwnerTransform();
    if (owner == nullptr || Action == nullptr) return;
    std::array<Engine::Ref<Engine::Collider>, 64> near;
    const int count = Engine::Physics::OverlapSphere(owner->Position(), Radius, LayerDefine::Monster().Mask, near);
    // Vases and bombs are on the same layer.
    const bool hasMonster = std::any_of(
        near.begin(), near.begin() + count,
        [](const Engine::Ref<Engine::Collider>& body) { return body->Object().Get<MonsterActor>() != nullptr; });
    if (hasMonster) behaviour.ProcessAction(*Action, target);
}

}  // namespace Ashvane
