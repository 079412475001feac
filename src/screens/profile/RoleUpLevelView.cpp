/*
 * Compares a hero's present values with those he would have after spending his experience. `Open`
 * works out both sides and remembers the hero, and only `UpLevel` asks for the actual change. It
 * relies on the id from the last successful `Open`.
 */
#include "screens/profile/RoleUpLevelView.h"

#include <string>

#include "data/GameplayDataVisitor.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::RoleUpLevelView, (), TextCurLevel, TextTargetLevel, TextCurHealth, TextTargetHealth, TextCurGold,
         TextTargetGold, TextCurRebirthTime, TextTargetRebirthTime, BtnConfirm, BtnClose);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleUpLevelView);

void RoleUpLevelView::OnWake() {
    BtnConfirm->Clicked.Add(Engine::Bind<&RoleUpLevelView::UpLevel>(*this));
    BtnClose->Clicked.Add(Engine::Bind<&RoleUpLevelView::Close>(*this));
}

void RoleUpLevelView::Open(int roleId, int curLevel, int curExp) {
    // The hero's own values include the reward of the present level, which the level's row lacks.
    const auto now = GameplayDataVisitor::GetRoleInformation(roleId);
    // Only a preview for the given level and experience. It is empty when there is no result to
    // show.
    const auto raised = GameplayDataVisitor::GetUpLevelResult(roleId, curLevel, curExp);
    // Checked before anything is stored or written, so a failed call changes neither the texts nor
    // the remembered hero.
    if (now == nullptr || !raised) return;
    m_RoleID = roleId;
    // Writes one pair, such as a level of 3 beside a target of 5, so each value takes a single
    // line below.
    const auto show = [](Engine::Text& current, int before, Engine::Text& target, int after) {
        current.Content = std::to_string(before);
        target.Content = std::to_string(after);
    };
    show(*TextCurLevel, curLevel, *TextTargetLevel, raised->Level);
    show(*TextCurHealth, now->Health, *TextTargetHealth, raised->Health);
    show(*TextCurGold, now->InitialGold, *TextTargetGold, raised->InitialGold);
    show(*TextCurRebirthTime, now->RebirthTime, *TextTargetRebirthTime, raised->RebirthTime);
    Object().SetActive(true);
}

void RoleUpLevelView::UpLevel() { GameplayDataVisitor::UpLevel(m_RoleID); }
void RoleUpLevelView::Close() { Object().SetActive(false); }

}  // namespace Ashvane
