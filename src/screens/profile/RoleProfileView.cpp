/*
 * Runs the profile screen, where icons choose the hero and tabs choose the page. Both choices go
 * through `OnRoleIconClicked` and `OnTabClick`, which the screen also calls itself when it opens,
 * so taps and defaults take the same path. The selected icon and tab are the state that the rest
 * depends on: `ViewRole` reads the first, and the second decides which page hears of a new hero.
 * `OnHide` must clear both, or the next opening would take them for already selected and show
 * nothing.
 */
#include "screens/profile/RoleProfileView.h"

#include "battle/MonsterSpawnSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "engine/ui/Button.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "screens/EntryAt.h"
#include "screens/profile/InformationProfile.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ShowRoleSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(RoleProfile, RoleProfileView);

namespace {

// In a room the fight goes on between two waves. The arena has no room.
bool IsFighting() {
    const GameLevelRoom* const room = CurrentRoom();
    return room != nullptr ? room->IsInBattleStatus() : SystemController::MonsterSpawnSystem->ExpectMonsterCount() > 0;
}

}  // namespace

RoleProfileView::RoleProfileView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      m_FunctionalViews(FindObject("Func")),
      m_RoleListTrans(FindObject("Func/Roles/RoleList/Viewport/Content")),
      m_UsingRoleIcon(Find<RoleProfileIcon>("Func/Roles/UsingRole")) {
    m_UsingRoleIcon.OnClick.Add(Engine::Bind<&RoleProfileView::OnRoleIconClicked>(*this));
    for (RoleProfileTab* const tab : FindObject("Func/Tab").Below<RoleProfileTab>()) {
        tab->OnTabClick = Engine::Bind<&RoleProfileView::OnTabClick>(*this);
        m_Tabs.push_back(tab);
    }
    for (RoleProfileTabView* const page : FindObject("Content").Below<RoleProfileTabView>(true)) {
        // The host is set first because `Hide` runs the page's own `OnHide`. After this loop no
        // page is active until `OnTabClick` shows one.
        page->HostView = this;
        page->Hide();
        m_ProfileViews.push_back(page);
    }
    Find<Engine::Button>("Func/BtnClose")
        .Clicked.Add(Engine::Bind<&ViewSystem::BackPrePanel>(*SystemController::ViewSystem));
    auto& addExperience = Find<Engine::Button>("Content/Information/Profile/Extra/Btn_TestAddExp");
    addExperience.Clicked.Add(Engine::Bind<&RoleProfileView::AddExperience>(*this));
    addExperience.Object().SetActive(ASHVANE_CONSOLE);
}

void RoleProfileView::Open() {
    if (IsFighting()) return;
    ViewSystem& views = *SystemController::ViewSystem;
    // Runs once the view is there, so whether it is open and whether a scene is loading are
    // checked here and not at the tap.
    const auto show = [&views](ViewBase* profile) {
        if (profile == nullptr || profile->Root.Active()) return;  // a second tap does nothing
        // An exit that is used in the same moment leads into a fight, which the profile would cover.
        if (!SystemController::SceneLoadSystem->IsLoading()) views.Show(*profile, true);
    };
    views.Get<ViewBase>(ViewFactory::ViewId::RoleProfile, Engine::BindClosure(views, show));
}

bool RoleProfileView::IsInHub() {
    const GameLevelRoom* const room = CurrentRoom();
    return room == nullptr || room->LevelData == nullptr || room->LevelData->LevelType == Tables::LevelType::Home;
}

std::shared_ptr<RoleInformation> RoleProfileView::ViewRole() const {
    return m_SelectRoleIcon ? m_SelectRoleIcon->Role : nullptr;
}

// With the icon template at hand the hero is selected before the first tab, so the page opens with
// `ViewRole` already set. While the template is still loading the page opens without a hero, and
// `OnRoleIconClicked` tells it about him later. Pages have to work in either order.
void RoleProfileView::OnShow() {
    m_Control.Hold();
    LoadOwnedRoles();
    if (!m_Tabs.empty()) OnTabClick(*m_Tabs.front());
}

void RoleProfileView::OnHide() {
    for (const auto& page : m_ProfileViews) page->OnClose();
    // The icon is reset before the tab, so `ViewRole` already returns null when the open page runs
    // its `OnHide`.
    ResetSelectRoleIcon();
    ResetSelectTab();
    ReleaseShowRoleElement();
    SystemController::ViewSystem->HideMessageTip();
    m_Control.Release();
}

void RoleProfileView::LoadOwnedRoles() {
    if (m_RoleIconTemplate) return LoadRoles();
    AddressableUtility::LoadObject<Engine::Template>("RoleProfileIcon",
                                                     Engine::Bind<&RoleProfileView::OnTemplateLoaded>(*this));
}

void RoleProfileView::OnTemplateLoaded(Engine::Template* loaded) {
    // Nothing is held after a failed load, so the next opening asks for the template again.
    if (loaded == nullptr) return;
    m_RoleIconTemplate = Engine::Held(loaded);
    if (Root.Active()) LoadRoles();  // the screen may have been closed meanwhile
}

void RoleProfileView::LoadRoles() {
    const bool isUsingRoleShown =
        m_UsingRoleIcon.Role != nullptr && m_UsingRoleIcon.Role->ID == GameplayDataVisitor::GetUsingRole();
    // The icons are refilled when there are none or when the hero in use has changed. With a
    // single owned hero `m_OwnedRoles` stays empty, so he is set again each time.
    if (m_OwnedRoles.empty() || !isUsingRoleShown) FillRoles();
    for (std::size_t i = 0; i < m_OwnedRoles.size(); i++) {
        // The list keeps icons that are no longer needed: with 4 made and an `m_OwnedCount` of 2,
        // those at 2 and 3 are switched off. Outside the hub this hides them all.
        m_OwnedRoles[i]->Object().SetActive(IsInHub() && i < m_OwnedCount);
    }
    OnRoleIconClicked(m_UsingRoleIcon);
}

void RoleProfileView::FillRoles() {
    const GameplayDataVisitor::Roles& roles = GameplayDataVisitor::GetOwnedRole();
    if (roles.empty()) return;
    // The first owned hero takes the fixed icon and the others the list: of 3 heroes, `roles[1]`
    // and `roles[2]` go to the icons 0 and 1.
    m_UsingRoleIcon.SetRole(roles.front());
    m_OwnedCount = roles.size() - 1;
    for (std::size_t i = 0; i < m_OwnedCount; i++) {
        // Has to be worked out before `EntryAt` adds an icon. A reused icon already has the
        // handler, and a second one would run it twice for each tap.
        const bool isNew = i == m_OwnedRoles.size();
        RoleProfileIcon& icon =
            EntryAt(m_OwnedRoles, i, m_RoleIconTemplate->Original(), m_RoleListTrans.GetTransform());
        if (isNew) icon.OnClick.Add(Engine::Bind<&RoleProfileView::OnRoleIconClicked>(*this));
        icon.SetRole(roles[i + 1]);
    }
}

void RoleProfileView::OnRoleIconClicked(RoleProfileIcon& icon) {
    if (icon.Role == nullptr) return;
    const int role = icon.Role->ID;
    // Compares heroes and not icons, so choosing the same hero again does not reload the stage.
    if (m_SelectRoleIcon && m_SelectRoleIcon->Role->ID == role) return;
    if (m_SelectRoleIcon) m_SelectRoleIcon->Unselect();
    m_SelectRoleIcon = &icon;
    icon.Select();
    // No tab is selected yet when the screen opens with the template at hand. The page then learns
    // the hero from `ViewRole` when it is shown.
    RoleProfileTabView* const page = m_SelectedTab ? PageOf(*m_SelectedTab) : nullptr;
    if (page != nullptr) page->OnViewRoleChanged(role);
    SystemController::ShowRoleSystem->ShowRole(role, "RoleProfileTemplate");  // replaces the previous hero
}

void RoleProfileView::OnTabClick(RoleProfileTab& tab) {
    if (m_SelectedTab == &tab) return;
    // The old page is hidden before `m_SelectedTab` changes, since `PageOf` finds it through that
    // tab.
    ResetSelectTab();
    m_SelectedTab = &tab;
    if (RoleProfileTabView* const page = PageOf(tab)) page->Show();
    tab.Select();
}

RoleProfileTabView* RoleProfileView::PageOf(const RoleProfileTab& tab) const {
    // Tabs and pages are matched by position alone, so their order in the scene must agree. A tab
    // past the last page yields null; it can still be selected, but opens nothing.
    const auto position = std::size_t(tab.GetTransform().SiblingIndex());
    return position < m_ProfileViews.size() ? m_ProfileViews[position].Get() : nullptr;
}

void RoleProfileView::ResetSelectRoleIcon() {
    if (m_SelectRoleIcon) m_SelectRoleIcon->Unselect();
    m_SelectRoleIcon = nullptr;
}

void RoleProfileView::ResetSelectTab() {
    if (!m_SelectedTab) return;
    if (RoleProfileTabView* const page = PageOf(*m_SelectedTab)) page->Hide();
    m_SelectedTab->UnSelect();
    m_SelectedTab = nullptr;
}

void RoleProfileView::ReleaseShowRoleElement() { SystemController::ShowRoleSystem->HideRole(); }

void RoleProfileView::AddExperience() {
    constexpr int Gained = 25;
    const std::shared_ptr<RoleInformation> viewed = ViewRole();
    // The hero is looked up again by id, so the gain goes to the visitor's current record: 90
    // becomes 115.
    const auto role = viewed != nullptr ? GameplayDataVisitor::GetRoleInformation(viewed->ID) : nullptr;
    if (role == nullptr) return;
    role->Exp += Gained;
    // The information page has to stay at index 0; with another type there, the experience still
    // grows but the display is not updated.
    auto* const page = dynamic_cast<InformationProfile*>(m_ProfileViews[BaseInformationTab].Get());
    if (page != nullptr) page->SetExperience(role->Exp);
}

}  // namespace Ashvane
