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

// Knows which objects the hero touches, and which of them his buttons use: the nearest one.
class InteractiveObjectSystem : public SystemBase {
public:
    Engine::Ref<InteractiveObject> ActiveObject;

    void OnObjectTriggered(InteractiveObject& object);
    void OnObjectTriggerExit(InteractiveObject& object);

    void HandleInteractive();       // the button
    void HandleExtraInteractive();  // the second one
    void Clear();                   // the hero leaves the room
    void OnEnd() override;

protected:
    void Start() override;

private:
    void Activate(InteractiveObject* object);
    Engine::Routine CheckActiveObject();

    std::vector<Engine::Ref<InteractiveObject>> m_TriggeredOperObjs;  // the nearest comes last
    std::shared_ptr<Task> m_MultiObjCheckTask;
    Engine::Vector3 m_PlayerPosLastFrame;
    bool m_IsSystemStarted = false;
};

}  // namespace Ashvane
