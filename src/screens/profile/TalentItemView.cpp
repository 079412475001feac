/*
 * Fills one talent entry from its data and its table row, and reports clicks on it. SetTalent
 * stores both pointers first, then derives from them whether the talent can be unlocked, which
 * texts are shown and whether the unlock hint is visible. The unlock test gathers the prerequisite
 * ids from the row and looks them up in the player data.
 */
#include "screens/profile/TalentItemView.h"

#include <algorithm>

#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::TalentItemView, (), ImageIcon, TextName, TextLevel, UnlockTip, SelectMark);

namespace Ashvane {

CONTENT_KIND(Engine::Component, TalentItemView);

void TalentItemView::SetTalent(TalentInfo& talent) {
    using Tables::TextId;
    Talent = &talent;
    TalentCfg = &Table().GodWishByID.At(talent.Id);
    CanUnlock = IsTalentCanUnlock();
    const bool isLocked = talent.Level == 0;
    TextName->Content = isLocked && CanUnlock ? Localized(TextId::TalentIsReady) : std::string(TalentCfg->Name);
    TextLevel->Content = Localized(IsMaxLevel() ? TextId::TalentHasLastLevel : TextId::TalentLevel, talent.Level);
    TextLevel->Object().SetActive(!isLocked);
    UnlockTip->SetActive(isLocked);
}

bool TalentItemView::IsTalentCanUnlock() const {
    const auto isUnlocked = [](int id) {
        const TalentInfo* const talent = GameplayDataVisitor::GetTalent(id);
        return talent != nullptr && talent->Level > 0;
    };
    // With no prerequisites the list is empty and all_of gives true, so only the role level below
    // decides. An id without a talent counts as locked.
    if (!std::ranges::all_of(RequiredTalents(), isUnlocked)) return false;
    if (TalentCfg->UnlockRoleLevel <= 0) return true;
    const auto role = GameplayDataVisitor::GetUsingRoleInformation();
    return role != nullptr && role->Level >= TalentCfg->UnlockRoleLevel;
}

std::vector<int> TalentItemView::RequiredTalents() const {
    std::vector<int> required;
    for (const std::string_view group : TalentCfg->PrepositionGroups) {
        if (group == Tables::GodWish::InvalidPrepositionGroup) continue;
        const Tables::GodWish::PrepositionGroup talents(group, Tables::GodWish::InvalidPrepositionCount);
        // Ids from all groups land in one list, so each group must be met in full, not just one of
        // them.
        required.insert(required.end(), talents.GodWishIDs().begin(), talents.GodWishIDs().end());
    }
    return required;
}

void TalentItemView::OnPointerClick(Engine::Pointer&) {
    Select();
    OnClicked(*this);
}

}  // namespace Ashvane
