#include "screens/profile/AuthorityDropDown.h"

#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"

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
    m_UsingAuthority = nullptr;
    for (std::size_t i = 0; i < count; i++) {
        if (i == m_Options.size()) {
            Engine::SceneObject& made = Engine::Clone(OptionItemTemplate->Original(), &OptionTransform->GetTransform());
            m_Options.push_back(made.Get<AuthorityDropdownOption>());
            m_Options[i]->OnSelect = Engine::Bind<&AuthorityDropDown::OnOptionSelected>(*this);
        }
        m_Options[i]->SetAuthority((*owned)[i]);
        if ((*owned)[i].IsUsing) m_UsingAuthority = m_Options[i];
    }
    for (std::size_t i = 0; i < m_Options.size(); i++) m_Options[i]->Object().SetActive(i < count);
    if (SelectOption && !SelectOption->Object().Active()) SelectOption = nullptr;
    if (!SelectOption && m_UsingAuthority) OnOptionSelected(*m_UsingAuthority);
    TextLabel->Content = SelectOption ? SelectOption->TextLabel->Content : "";
}

void AuthorityDropDown::UpdateOptions(int roleId) {
    if (SelectOption) SelectOption->SetCheckStatus(false);
    SelectOption = nullptr;
    LoadOptions(roleId);
}

void AuthorityDropDown::OnOptionSelected(AuthorityDropdownOption& option) {
    if (SelectOption) SelectOption->SetCheckStatus(false);
    SelectOption = &option;
    option.SetCheckStatus(true);
    TextLabel->Content = option.TextLabel->Content;
    OnAuthorityChanged();
    SetDropdownAreaActive(false);
}

void AuthorityDropDown::SetDropdownAreaActive(bool active) {
    FullScreenClickable->SetActive(active);
    DropDownArea->SetActive(active);
}

}  // namespace Ashvane
