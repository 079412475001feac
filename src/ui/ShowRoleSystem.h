#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "ui/ShowRoleElement.h"

namespace Ashvane {

// Shows one hero at a time on a separate stage behind a screen.
class ShowRoleSystem : public SystemBase {
public:
    // `id` is that of a role's row, `stage` the address of a template with `ShowRoleElement`.
    void ShowRole(int id, std::string_view stage);
    void HideRole();

protected:
    void Start() override;

private:
    void OnStageArrived(int order, int role, Engine::SceneObject* stage);

    Engine::Ref<Engine::Transform> m_Parent;  // far above the world, so that the world isn't visible from there
    Engine::Ref<ShowRoleElement> m_ShowRoleElement;
    int m_Order = 0;  // counts the requests: only the stage of the latest one is shown
};

}  // namespace Ashvane
