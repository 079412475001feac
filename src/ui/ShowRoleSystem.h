#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "ui/ShowRoleElement.h"

namespace Ashvane {

// Shows a hero on a stage of his own behind a screen, one at a time.
class ShowRoleSystem : public SystemBase {
public:
    void ShowRole(int id,
                  std::string_view stage);  // a role's row, and the address of a template with `ShowRoleElement`
    void HideRole();

protected:
    void Start() override;

private:
    void OnStageArrived(int order, int role, Engine::SceneObject* stage);

    Engine::Ref<Engine::Transform> m_Parent;  // far above the world, so that nothing of it is in sight
    Engine::Ref<ShowRoleElement> m_ShowRoleElement;
    int m_Order = 0;  // counts what was asked for: only the latest stage is wanted
};

}  // namespace Ashvane
