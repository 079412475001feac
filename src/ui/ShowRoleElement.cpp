#include "ui/ShowRoleElement.h"

#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/References.h"
#include "engine/ui/Canvas.h"
#include "ui/DynamicCanvasSystem.h"

DESCRIBE(Ashvane::ShowRoleElement, (), RoleParent, Canvas);

namespace Ashvane {

CONTENT_KIND(Engine::Component, ShowRoleElement);

void ShowRoleElement::OnWake() {
    if (Canvas) Canvas->Behind = SystemController::CameraSystem->ShowRoleCamera();
}

void ShowRoleElement::OnEnable() { ShowWorldMarks(false); }
void ShowRoleElement::OnDisable() { ShowWorldMarks(true); }

void ShowRoleElement::ShowWorldMarks(bool shown) {
    Engine::PerWorld<Engine::RenderWorld>().DrawOutline = shown;
    SystemController::DynamicCanvasSystem->SetVisible(shown);
}

void ShowRoleElement::SetInformation(int id) {
    const Tables::Role* const role = Table().RoleByID.Find(id);
    if (role == nullptr || !RoleParent) return;
    AddressableUtility::GetGameObject(role->ShowRes, *RoleParent,
                                      Engine::Bind<&ShowRoleElement::OnShowObjectArrived>(*this));
}

void ShowRoleElement::OnShowObjectArrived(Engine::SceneObject* showObject) {
    if (m_AlreadyHide) return AddressableUtility::Release(showObject);
    m_ShowRoleObject = showObject;
}

void ShowRoleElement::Release() {
    m_AlreadyHide = true;
    AddressableUtility::Release(m_ShowRoleObject.Get());
}

}  // namespace Ashvane
