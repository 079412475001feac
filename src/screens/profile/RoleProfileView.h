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

// Shows the unlocked heroes on a stage, with pages about each. Outside the hub it shows only the current hero. The n-th
// child of "Func/Tab" opens the n-th page.
class RoleProfileView : public ViewBase {
public:
    static constexpr int BaseInformationTab = 0, AbilitiesTab = 1;  // indices of pages

    RoleProfileView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open();     // does nothing during a fight
    static bool IsInHub();  // true without a room, too

    std::shared_ptr<RoleInformation> ViewRole() const;  // none before the first icon is selected
    void SetFunctionalViewActive(bool active) { m_FunctionalViews.SetActive(active); }

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    // A reward that was touched at the same moment opens its screen above this one. If each returned to the other, the
    // player could never leave them.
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
    std::vector<Engine::Ref<RoleProfileIcon>> m_OwnedRoles;  // icons of the other heroes, reused; see `EntryAt`
    std::size_t m_OwnedCount = 0;                            // number of icons in use
    std::vector<Engine::Ref<RoleProfileTab>> m_Tabs;
    std::vector<Engine::Ref<RoleProfileTabView>> m_ProfileViews;
    Engine::Ref<RoleProfileIcon> m_SelectRoleIcon;
    Engine::Ref<RoleProfileTab> m_SelectedTab;
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
