/*
 * Fills one entry of the list with an authority's name and its mark for being in use. The check
 * mark is left to the drop-down, which knows the selection.
 */
#include "screens/profile/AuthorityDropdownOption.h"

#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::AuthorityDropdownOption, (), TextLabel, CheckMark, UsingMark);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AuthorityDropdownOption);

void AuthorityDropdownOption::SetAuthority(const AuthorityInfo& authority) {
    Authority = authority;
    TextLabel->Content = Table().AuthorityByID.At(authority.Id).Name;
    UsingMark->SetActive(authority.IsUsing);
}

}  // namespace Ashvane
