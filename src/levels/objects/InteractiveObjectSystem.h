#pragma once

#include <memory>
#include <vector>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "levels/objects/InteractiveObject.h"

namespace Ashvane {

// Tracks the objects that the hero touches. The buttons belong to the nearest one.
class InteractiveObjectSystem : public SystemBase {
public:
    Engine::Ref<InteractiveObject> ActiveObject;

    void OnObjectTriggered(InteractiveObject& object);
    void OnObjectTriggerExit(InteractiveObject& object);

    void HandleInteractive();       // the button was pressed
    void HandleExtraInteractive();  // the second button was pressed
    void Clear();                   // call it when the hero leaves the room
    void OnEnd() override;

protected:
    void Start() override;

private:
    void OnRoleChanged(int) { Clear(); }  // the old hero is gone, and the new one touches the objects anew
    void Activate(InteractiveObject* object);
    Engine::Routine CheckActiveObject();

    std::vector<Engine::Ref<InteractiveObject>> m_TriggeredOperObjs;  // sorted by distance, the nearest last
    std::shared_ptr<Task> m_MultiObjCheckTask;
    Engine::Vector3 m_PlayerPosLastFrame;
    bool m_IsSystemStarted = false;
};

}  // namespace Ashvane
