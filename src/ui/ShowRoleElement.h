#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// A stage with a hero. While it is active, the outlines of figures and the health bars and numbers in the world are
// hidden.
class ShowRoleElement : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> RoleParent;  // parent of the hero
    Engine::Ref<Engine::Canvas> Canvas;         // drawn behind the stage

    void SetInformation(int id);  // the id of a role's row; the stage stays empty for an unknown id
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
