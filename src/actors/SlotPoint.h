#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/physics/Fwd.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

enum class TransformSlot { Root, Head, Damage, Critical, Tip, HitPosition, Summon, LeftFoot, RightFoot };

// Points of an actor's figure that code asks for by name.
class SlotPoint {
public:
    struct SlotPointInfo {
        TransformSlot Slot{};
        Engine::Ref<Engine::Transform> Transform;
    };

    void SetCharacterController(Engine::CharacterController& controller);

    Engine::Transform* GetSlotTransform(TransformSlot slot) const;  // the actor's own place when the slot is missing
    Engine::Vector3 GetSlotPosition(TransformSlot slot) const;
    Engine::Vector3 GetClosestPointToCamera(TransformSlot slot) const;  // on the body, where the player sees the slot

private:
    DESCRIBED(SlotPoint);

    std::vector<SlotPointInfo> m_Slots;
    Engine::Ref<Engine::CharacterController> m_Controller;
};

}  // namespace Ashvane
