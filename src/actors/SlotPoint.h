#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/physics/Fwd.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

enum class TransformSlot { Root, Head, Damage, Critical, Tip, HitPosition, Summon, LeftFoot, RightFoot };

// Named points of an actor's figure.
class SlotPoint {
public:
    struct SlotPointInfo {
        TransformSlot Slot{};
        Engine::Ref<Engine::Transform> Transform;
    };

    void SetCharacterController(Engine::CharacterController& controller);

    // The actor's own transform when the slot is missing.
    Engine::Transform* GetSlotTransform(TransformSlot slot) const;
    Engine::Vector3 GetSlotPosition(TransformSlot slot) const;
    // The point on the body's surface where the player sees the slot.
    Engine::Vector3 GetClosestPointToCamera(TransformSlot slot) const;

private:
    DESCRIBED(SlotPoint);

    std::vector<SlotPointInfo> m_Slots;
    Engine::Ref<Engine::CharacterController> m_Controller;
};

}  // namespace Ashvane
