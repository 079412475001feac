/*
 * Builds the list of level rewards for one hero and shows which of them he has reached. `Open`
 * rebuilds the rows through `LoadRewards` only when the hero differs from the last one, but it
 * refreshes their colours and the confirm button each time, since the level may have risen in
 * between. Rows are hidden and reused rather than destroyed.
 */
#include "screens/profile/RoleLevelUpRewardView.h"

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/GameplayDataVisitor.h"
#include "data/LocalizationSystem.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"
#include "screens/EntryAt.h"

DESCRIBE(Ashvane::RoleLevelUpRewardView, (), PropertyRewardTemplate, PropRewardTemplate, PropertyRewardTrans,
         PropRewardTrans, TextFinalRewardLevel, BtnConfirm, BtnClose);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleLevelUpRewardView);

void RoleLevelUpRewardView::OnWake() {
    BtnConfirm->Clicked.Add(Engine::Bind<&RoleLevelUpRewardView::GetReward>(*this));
    BtnClose->Clicked.Add(Engine::Bind<&RoleLevelUpRewardView::Close>(*this));
}

void RoleLevelUpRewardView::Open(int roleID) {
    const auto role = GameplayDataVisitor::GetRoleInformation(roleID);
    // An unknown hero leaves the view as it was, open or closed.
    if (role == nullptr) return;
    if (roleID != m_ViewRoleId) LoadRewards(roleID);
    // Hidden rows left over from a longer list are tinted as well, which has no visible effect.
    for (const auto& reward : m_PropertyRewards) reward->UpdateActiveStatus(role->Level >= reward->RewardLevel);
    // The required level starts at the largest int, so the button stays hidden until a prop reward
    // has set a real one.
    if (!m_IsFinalRewardGet) BtnConfirm->Object().SetActive(role->Level >= m_FinalRewardRequiredLevel);
    Object().SetActive(true);
}

void RoleLevelUpRewardView::LoadRewards(int roleID) {
    m_ViewRoleId = roleID;
    for (const auto& reward : m_PropertyRewards) reward->Object().SetActive(false);
    for (const auto& reward : m_PropRewards) reward->Object().SetActive(false);
    const auto* const levels = SystemController::DataTableSystem->GetRolesLevelRewards(roleID);
    if (levels == nullptr) return;
    // Two separate counters, because values and props fill two lists, each from position 0.
    std::size_t values = 0, props = 0;
    for (const DataTableSystem::Reward& reward : *levels) {
        for (const auto& [id, count] : reward.Props) {
            // Ids up to 3 are values of the hero and anything above is a prop: id 2 becomes a row
            // with its count, while id 4 goes to `ShowFinalReward`.
            if (id > LevelUpProp::RebirthTime) {
                ShowFinalReward(reward.Level, id, props++);
            } else {
                EntryAt(m_PropertyRewards, values++, PropertyRewardTemplate->Original(),
                        PropertyRewardTrans->GetTransform())
                    .SetInfo(reward.Level, id, count);
            }
        }
    }
}

void RoleLevelUpRewardView::ShowFinalReward(int level, int propId, std::size_t position) {
    // Each prop overwrites the level and its text, so the last one in table order decides both.
    m_FinalRewardRequiredLevel = level;
    TextFinalRewardLevel->Content = Localized(Tables::TextId::LastRewardLevel, level);
    EntryAt(m_PropRewards, position, PropRewardTemplate->Original(), PropRewardTrans->GetTransform()).SetProp(propId);
}

void RoleLevelUpRewardView::GetReward() {
    m_IsFinalRewardGet = true;
    BtnConfirm->Object().SetActive(false);
    Close();
}

void RoleLevelUpRewardView::Close() { Object().SetActive(false); }

}  // namespace Ashvane
