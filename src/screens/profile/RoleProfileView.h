#pragma once

#include <memory>
#include <vector>

#include "battle/ControlLock.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "screens/profile/RoleProfileIcon.h"
#include "screens/profile/RoleProfileTab.h"
#include "screens/profile/RoleProfileTabView.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The heroes who are unlocked, each on a stage, with pages about him. Outside the hub only the one who is played. The
// n-th child of "Func/Tab" leads to the n-th page.
class RoleProfileView : public ViewBase {
public:
    static constexpr int BaseInformationTab = 0, AbilitiesTab = 1;  // among the pages

    RoleProfileView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open();     // nothing happens in a fight
    static bool IsInHub();  // also where there are no rooms

    std::shared_ptr<RoleInformation> ViewRole() const;  // none until the first icon is selected
    void SetFunctionalViewActive(bool active) { m_FunctionalViews.SetActive(active); }

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    // A reward that was touched in the same moment comes over it: the two mustn't lead back to each other for ever.
    ViewFactory::ViewId WayBack() const override { return LastView.value_or(ViewFactory::ViewId::GameMain); }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    void LoadOwnedRoles();
    void OnTemplateLoaded(Engine::Template* loaded);
    void LoadRoles();
    void FillRoles();
    void OnRoleIconClicked(RoleProfileIcon& icon);
    void OnTabClick(RoleProfileTab& tab);
    RoleProfileTabView* PageOf(const RoleProfileTab& tab) const;
    void ResetSelectRoleIcon();
    void ResetSelectTab();
    void ReleaseShowRoleElement();
    void AddExperience();

    Engine::SceneObject &m_FunctionalViews, &m_RoleListTrans;
    RoleProfileIcon& m_UsingRoleIcon;
    Engine::Held<Engine::Template> m_RoleIconTemplate;
    std::vector<Engine::Ref<RoleProfileIcon>> m_OwnedRoles;  // those made so far, for the heroes who aren't played
    std::size_t m_OwnedCount = 0;                            // how many of them stand for somebody
    std::vector<Engine::Ref<RoleProfileTab>> m_Tabs;
    std::vector<Engine::Ref<RoleProfileTabView>> m_ProfileViews;
    Engine::Ref<RoleProfileIcon> m_SelectRoleIcon;
    Engine::Ref<RoleProfileTab> m_SelectedTab;
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
