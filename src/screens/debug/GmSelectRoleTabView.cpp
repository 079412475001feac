/*
 * Swaps the hero for the role picked in a dropdown once the button is clicked. The options are
 * filled a single time, in the order of the role table, so an option's index is a row index and
 * has to be translated into a role ID. On showing, the dropdown is set to the role being played.
 * The swap ends by closing the panel, which lets the game run on.
 */
#include <algorithm>
#include <vector>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "screens/debug/GmView.h"

namespace Ashvane {

// Replaces the hero on the spot, and unlocks the new hero for good.
class GmSelectRoleTabView : public GmTabViewBase {
public:
    Engine::Ref<Engine::Dropdown> RoleDropDown;
    Engine::Ref<Engine::Button> RoleChangeBtn;

protected:
    void InitData() override;
    void OnShow() override;

private:
    static const std::vector<Tables::Role>& Roles() { return Table().Role; }
    void ChangeRole();
};

DESCRIBE(GmSelectRoleTabView, (), RoleDropDown, RoleChangeBtn);

CONTENT_KIND(Engine::Component, GmSelectRoleTabView);

void GmSelectRoleTabView::InitData() {
    for (const Tables::Role& role : Roles()) RoleDropDown->Options.emplace_back(role.Name);
    RoleChangeBtn->Clicked.Add(Engine::Bind<&GmSelectRoleTabView::ChangeRole>(*this));
}

void GmSelectRoleTabView::OnShow() {
    const auto played = std::ranges::find(Roles(), SystemController::LocalPlayerSystem->NowRoleId(), &Tables::Role::ID);
    // The iterator's distance from the first row is the option's index. A role that isn't in the
    // table leaves the dropdown as it is.
    if (played != Roles().end()) RoleDropDown->SetValueQuietly(int(played - Roles().begin()));
}

void GmSelectRoleTabView::ChangeRole() {
    const PlayerActor* const hero = Hero();
    if (hero == nullptr || RoleDropDown->Value() < 0) return;
    const int role = Roles()[std::size_t(RoleDropDown->Value())].ID;
    if (role == hero->RoleID()) return;
    auto& unlocked = SystemController::ArchiveSystem->GetNowUserArchive().UnLockRoles;
    // Must be worked out before the role is added: afterwards the search would find it, and
    // `SetNowRole` would be told that it isn't new.
    const bool isNew = std::ranges::find(unlocked, role) == unlocked.end();
    if (isNew) unlocked.push_back(role);
    SystemController::LocalPlayerSystem->SetNowRole(role, hero->Position(), true, {}, {}, isNew);
    GmView::Instance()->Close();
}

}  // namespace Ashvane
