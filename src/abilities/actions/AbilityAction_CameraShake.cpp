/*
 * Passes an authored curve to the camera system, together with the owner's rotation at the time of
 * the call and the kind of offset. The event's target plays no part.
 */
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "cameras/CameraSystem.h"
#include "cameras/DescribeCameraSystem.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Shakes the camera along an axis that depends on where the owner faces.
class AbilityAction_CameraShake : public AbilityAction {
public:
    CameraSystem::CameraOffsetType CameraOffsetType = CameraSystem::CameraOffsetType::NorthToSouth;
    Engine::Curve CameraShake;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_CameraShake, (), CameraOffsetType, CameraShake);

CONTENT_KIND(AbilityAction, AbilityAction_CameraShake);

void AbilityAction_CameraShake::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked*) const {
    // An ability can outlast its owner; without a transform there is no rotation to take the axis
    // from, so the shake is left out.
    const Engine::Transform* const owner = behaviour.OwnerTransform();
    if (owner == nullptr) return;
    SystemController::CameraSystem->SetCameraDistance(CameraShake, owner->Rotation(), CameraOffsetType);
}

}  // namespace Ashvane
