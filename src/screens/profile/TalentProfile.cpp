/*
 * Shows the talents of the chosen authority and links the list with the detail view. Showing the
 * tab for a role, a change of role or authority, and an unlock rebuild the list through
 * LoadTalents, which reuses the item views. A click leads to Open, which marks the item, swaps the
 * host's functional view for the authority choice and opens the details; OnDetailViewClosed undoes
 * this. The selected item is the state these handlers share.
 */
#include <vector>

#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"
#include "screens/EntryAt.h"
#include "screens/profile/AuthorityDropDown.h"
#include "screens/profile/RoleProfileView.h"
#include "screens/profile/TalentDetailView.h"

namespace Ashvane {

// The talents of one of the hero's authorities. Another authority can be chosen while the details of a talent are open.
class TalentProfile : public RoleProfileTabView {
public:
    Engine::Ref<TalentDetailView> DetailView;
    Engine::Ref<Engine::Template> TalentItemTemplate;
    Engine::Ref<Engine::SceneObject> TalentListTrans;
    Engine::Ref<Engine::Text> TextAuthority;
    Engine::Ref<Ashvane::AuthorityDropDown> AuthorityDropDown;

    void OnViewRoleChanged(int roleID) override;

protected:
    void OnWake() override;
    void OnShow() override;
    void OnHide() override;

private:
    void LoadTalents();
    void Open(TalentItemView& item);
    void OnTalentItemClicked(TalentItemView& item);
    void OnAuthorityChanged();
    void OnTalentUnlocked(TalentInfo&) { LoadTalents(); }  // other talents may have become available
    void OnTalentIntensified(TalentInfo& talent);
    void OnDetailViewClosed();

    Engine::Ref<TalentItemView> m_SelectTalentItem;
    std::vector<Engine::Ref<TalentItemView>> m_TalentList;  // reused; see `EntryAt`
};

void TalentProfile::OnWake() {
    DetailView->OnViewClosed = Engine::Bind<&TalentProfile::OnDetailViewClosed>(*this);
    DetailView->OnTalentUnlocked = Engine::Bind<&TalentProfile::OnTalentUnlocked>(*this);
    DetailView->OnTalentIntensified = Engine::Bind<&TalentProfile::OnTalentIntensified>(*this);
    AuthorityDropDown->OnAuthorityChanged = Engine::Bind<&TalentProfile::OnAuthorityChanged>(*this);
    AuthorityDropDown->Object().SetActive(false);
}

void TalentProfile::OnShow() {
    const auto role = HostView->ViewRole();
    if (role == nullptr) return;
    // The options come first: the label and LoadTalents both read the choice they leave in the
    // dropdown.
    AuthorityDropDown->LoadOptions(role->ID);
    TextAuthority->Content = AuthorityDropDown->TextLabel->Content;
    LoadTalents();
}

void TalentProfile::OnHide() {
    if (DetailView->Object().Active()) DetailView->Close();  // the details hide the tabs
}

void TalentProfile::OnViewRoleChanged(int roleID) {
    AuthorityDropDown->UpdateOptions(roleID);
    TextAuthority->Content = AuthorityDropDown->TextLabel->Content;
    LoadTalents();
}

void TalentProfile::LoadTalents() {
    const auto& option = AuthorityDropDown->SelectOption;
    std::vector<TalentInfo> none;
    // The items keep pointers into this list, so it is taken by reference, not copied. Without a
    // chosen option the empty local list yields no items and thus no pointer to it.
    std::vector<TalentInfo>& talents = option ? GameplayDataVisitor::GetAllTalents(option->Authority.Id) : none;
    for (std::size_t i = 0; i < talents.size(); i++) {
        TalentItemView& item =
            EntryAt(m_TalentList, i, TalentItemTemplate->Original(), TalentListTrans->GetTransform());
        item.OnClicked = Engine::Bind<&TalentProfile::OnTalentItemClicked>(*this);
        item.SetTalent(talents[i]);
    }
    // Surplus views are hidden, not removed: after five talents, a list of three leaves views 0 to
    // 2 active and hides 3 and 4.
    for (std::size_t i = 0; i < m_TalentList.size(); i++) m_TalentList[i]->Object().SetActive(i < talents.size());
}

void TalentProfile::OnTalentItemClicked(TalentItemView& item) {
    if (m_SelectTalentItem != &item) Open(item);
}

void TalentProfile::Open(TalentItemView& item) {
    // Unselecting comes before selecting because both can be the same reused view after a change
    // of authority; the other order would leave it unmarked.
    if (m_SelectTalentItem) m_SelectTalentItem->UnSelect();
    m_SelectTalentItem = &item;
    item.Select();
    HostView->SetFunctionalViewActive(false);
    AuthorityDropDown->Object().SetActive(true);
    DetailView->Open(item);
}

void TalentProfile::OnAuthorityChanged() {
    LoadTalents();
    TextAuthority->Content = AuthorityDropDown->TextLabel->Content;
    if (!DetailView->Object().Active()) return;
    // The list fills from the front, so an active first view means the new authority has a talent.
    // Without the reload above, this would judge the previous authority.
    const bool hasTalents = !m_TalentList.empty() && m_TalentList.front()->Object().Active();
    hasTalents ? Open(*m_TalentList.front()) : DetailView->Close();
}

void TalentProfile::OnTalentIntensified(TalentInfo& talent) {
    // A further level can't open other talents, as their test only asks for a level above 0, so
    // one item is refreshed.
    if (m_SelectTalentItem) m_SelectTalentItem->SetTalent(talent);
}

void TalentProfile::OnDetailViewClosed() {
    if (m_SelectTalentItem) m_SelectTalentItem->UnSelect();
    // Without this reset, OnTalentItemClicked would ignore a click on the item that was open last.
    m_SelectTalentItem = nullptr;
    AuthorityDropDown->Object().SetActive(false);
    HostView->SetFunctionalViewActive(true);
}

DESCRIBE(TalentProfile, (), DetailView, TalentItemTemplate, TalentListTrans, TextAuthority, AuthorityDropDown);

CONTENT_KIND(Engine::Component, TalentProfile);

}  // namespace Ashvane
