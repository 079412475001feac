#include "ui/ShowRoleSystem.h"

#include "core/assets/AddressableUtility.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

namespace {

constexpr float Height = 1000;

}  // namespace

void ShowRoleSystem::Start() {
    if (!m_Parent) {
        Engine::SceneObject& parent = Engine::CreateObject("ShowRoleParent");
        parent.GetTransform().SetPosition({0, Height, 0});
        Engine::Persist(parent);
        m_Parent = &parent.GetTransform();
    }
    SystemBase::Start();
}

void ShowRoleSystem::ShowRole(int id, std::string_view stage) {
    HideRole();
    const auto arrived = [this, id, order = m_Order](Engine::SceneObject* made) { OnStageArrived(order, id, made); };
    AddressableUtility::GetGameObject(stage, *m_Parent, Engine::BindClosure(*this, arrived));
}

void ShowRoleSystem::HideRole() {
    m_Order++;
    if (!m_ShowRoleElement) return;
    m_ShowRoleElement->Release();
    // Hidden at once, because the next stage may appear before this one is destroyed.
    m_ShowRoleElement->Object().SetActive(false);
    AddressableUtility::Release(&m_ShowRoleElement->Object());
    m_ShowRoleElement = nullptr;
}

void ShowRoleSystem::OnStageArrived(int order, int role, Engine::SceneObject* stage) {
    auto* const element = stage != nullptr ? stage->Get<ShowRoleElement>() : nullptr;
    if (order != m_Order || element == nullptr) return AddressableUtility::Release(stage);
    m_ShowRoleElement = element;
    element->SetInformation(role);
}

}  // namespace Ashvane
