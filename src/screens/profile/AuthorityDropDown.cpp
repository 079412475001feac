/*
 * Lists a hero's authorities and keeps track of the selected one. Selection refers to an entry of
 * the list and not to an authority, and entries are reused, so changing heroes has to clear it
 * before the entries are filled again.
 */
#include "screens/profile/AuthorityDropDown.h"

#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"
#include "screens/EntryAt.h"

DESCRIBE(Ashvane::AuthorityDropDown, (), DropDown, TextLabel, DropDownArea, OptionItemTemplate, OptionTransform,
         FullScreenClickable);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AuthorityDropDown);

void AuthorityDropDown::OnWake() { DropDown->OnClicked.Add(Engine::Bind<&AuthorityDropDown::OpenList>(*this)); }

void AuthorityDropDown::OnDisable() {
    if (m_UsingAuthority && SelectOption && SelectOption != m_UsingAuthority) OnOptionSelected(*m_UsingAuthority);
}

void AuthorityDropDown::LoadOptions(int roleId) {
    const std::vector<AuthorityInfo>* const owned = GameplayDataVisitor::GetOwnedAuthorities(roleId);
    const std::size_t count = owned != nullptr ? owned->size() : 0;
    // Forgotten first, or a list without an authority in use would keep pointing at an old entry.
    m_UsingAuthority = nullptr;
    for (std::size_t i = 0; i < count; i++) {
        AuthorityDropdownOption& option =
            EntryAt(m_Options, i, OptionItemTemplate->Original(), OptionTransform->GetTransform());
        option.OnSelect = Engine::Bind<&AuthorityDropDown::OnOptionSelected>(*this);
        option.SetAuthority((*owned)[i]);
        if (option.Authority.IsUsing) m_UsingAuthority = &option;
    }
    // Hides entries left from a longer list: of four entries with two authorities, 2 and 3
    // disappear. The next line relies on this to drop a selection that is now hidden.
    for (std::size_t i = 0; i < m_Options.size(); i++) m_Options[i]->Object().SetActive(i < count);
    if (SelectOption && !SelectOption->Object().Active()) SelectOption = nullptr;
    if (!SelectOption && m_UsingAuthority) OnOptionSelected(*m_UsingAuthority);
    TextLabel->Content = SelectOption ? SelectOption->TextLabel->Content : "";
}

void AuthorityDropDown::UpdateOptions(int roleId) {
    // The mark must go before the reference does, since the same entry may stand for another
    // authority next.
    if (SelectOption) SelectOption->SetCheckStatus(false);
    SelectOption = nullptr;
    LoadOptions(roleId);
}

void AuthorityDropDown::OnOptionSelected(AuthorityDropdownOption& option) {
    if (SelectOption) SelectOption->SetCheckStatus(false);
    SelectOption = &option;
    option.SetCheckStatus(true);
    TextLabel->Content = option.TextLabel->Content;
    // Called after SelectOption is set, so that the listener can read the new choice from it.
    OnAuthorityChanged();
    SetDropdownAreaActive(false);
}

void AuthorityDropDown::SetDropdownAreaActive(bool active) {
    FullScreenClickable->SetActive(active);
    DropDownArea->SetActive(active);
}

}  // namespace Ashvane
