#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// A stage with a hero. The edges of figures aren't drawn while it is there.
class ShowRoleElement : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> RoleParent;  // where the hero stands
    Engine::Ref<Engine::Canvas> Canvas;         // lies behind the stage

    void SetInformation(int id);  // a role's row; without one the stage stays empty
    void Release();

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnShowObjectArrived(Engine::SceneObject* showObject);

    Engine::Ref<Engine::SceneObject> m_ShowRoleObject;
    bool m_AlreadyHide = false;
};

}  // namespace Ashvane
