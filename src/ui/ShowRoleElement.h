#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// A stage with a hero. While it is there, the edges of figures and what hangs over them in the world aren't drawn.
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
    static void ShowWorldMarks(bool shown);
    void OnShowObjectArrived(Engine::SceneObject* showObject);

    Engine::Ref<Engine::SceneObject> m_ShowRoleObject;
    bool m_AlreadyHide = false;
};

}  // namespace Ashvane
