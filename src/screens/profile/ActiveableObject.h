#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// A mark with a normal and a lit state.
class ActiveableObject : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> NormalStatusObject, ActiveStatusObject;

    bool IsActive() const { return m_IsActive; }
    void SetIsActive(bool isActive);

private:
    bool m_IsActive = false;
};

}  // namespace Ashvane
