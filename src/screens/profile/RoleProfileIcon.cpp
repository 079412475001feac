/*
 * Ties an icon to a hero and loads his portrait from the table row with his id.
 */
#include "screens/profile/RoleProfileIcon.h"

#include <fmt/format.h>

#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"

DESCRIBE(Ashvane::RoleProfileIcon, (), ImageSelect, ImageRole);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleProfileIcon);

void RoleProfileIcon::SetRole(std::shared_ptr<RoleInformation> role) {
    Role = std::move(role);
    SetHeadPortrait();
}

void RoleProfileIcon::SetHeadPortrait() {
    // `Role` must be set by now, as it is read without a check. Without a row or a picture name
    // the image is left untouched.
    const Tables::Role* const row = Table().RoleByID.Find(Role->ID);
    if (row == nullptr || row->HeadPortrait.empty()) return;
    // Switched off before the load starts, so that a reused icon does not go on showing the
    // previous hero.
    ImageRole->SetEnabled(false);
    m_Head.Load(*ImageRole, row->HeadPortrait, fmt::format("Role {}", row->ID));
}

void RoleProfileIcon::Select() { ImageSelect->Object().SetActive(true); }
void RoleProfileIcon::Unselect() { ImageSelect->Object().SetActive(false); }

}  // namespace Ashvane
