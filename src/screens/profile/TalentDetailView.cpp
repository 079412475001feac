/*
 * Shows one talent and carries out what the player does with it: learning, raising and taking
 * rewards. `Open` stores the tapped item, and the later steps read the talent from it, so it must
 * come before them. Requests go to `GameplayDataVisitor`; its callbacks redraw the parts that have
 * changed and then tell the listeners. The single button serves for both learning and raising, and
 * the single reward column for both rewards.
 */
#include "screens/profile/TalentDetailView.h"

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/RewardsResultView.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::TalentDetailView, (), ImageIcon, LockedTips, TextName, TextLevel, TextDescription, ImageCostIcon,
         TextCost, BtnUnlock, RewardColumn, TextRewardLabel, RewardItemView, TextUnlockCondition, BtnClose);

namespace Ashvane {

using Tables::TextId;

CONTENT_KIND(Engine::Component, TalentDetailView);

void TalentDetailView::OnWake() {
    BtnUnlock->Clicked.Add(Engine::Bind<&TalentDetailView::UnlockOrIntensifyTalent>(*this));
    BtnClose->Clicked.Add(Engine::Bind<&TalentDetailView::Close>(*this));
    RewardItemView->AskRewardAction = Engine::Bind<&TalentDetailView::GetTalentReward>(*this);
}

void TalentDetailView::Open(TalentItemView& item) {
    m_CurCheckItem = &item;
    const bool isLocked = item.Talent->Level < 1;
    TextName->Content = item.TalentCfg->Name;
    TextDescription->Content = item.TalentCfg->Description;
    LockedTips->SetActive(isLocked);
    // The condition is shown only while it is unmet. A talent that can be learned shows its cost
    // instead.
    TextUnlockCondition->Object().SetActive(isLocked && !item.CanUnlock);
    isLocked ? ShowLocked(item) : ShowStep(item);
    UpdateRewardColumn();
    Object().SetActive(true);
}

void TalentDetailView::Close() {
    Object().SetActive(false);
    // Called last, so the listener finds the view already inactive.
    OnViewClosed();
}

void TalentDetailView::ShowLocked(const TalentItemView& item) {
    TextLevel->Content = Localized(TextId::TalentIsLocked);
    // Cost and button appear only when the talent can be learned, so `UnlockOrIntensifyTalent` is
    // not offered before that.
    ShowCost(item.CanUnlock, item.TalentCfg->UnlockPropNum, TextId::LearnTalent);
    if (!item.CanUnlock) TextUnlockCondition->Content = GetUnlockCondition(item);
}

void TalentDetailView::ShowStep(const TalentItemView& item) {
    // Has to come before the lookup below, because the last level has no further step to pay for.
    if (item.IsMaxLevel()) {
        TextLevel->Content = Localized(TextId::TalentHasLastLevel);
        return ShowCost(false);
    }
    const int level = item.Talent->Level;
    // Levels count from 1 and the list from 0, so a talent at level 1 reads the cost of its next
    // step from entry 0. Level 0 would read before the start, which is why locked talents go to
    // `ShowLocked`.
    const Tables::GodWishLevel* const step = Table().GodWishLevelByID.Find(item.TalentCfg->LevelList[level - 1]);
    TextLevel->Content = Localized(TextId::TalentLevel, level);
    ShowCost(true, step != nullptr ? step->UpLevelRequiredPropNum : 0, TextId::RaiseTalent);
}

void TalentDetailView::ShowCost(bool shown, int count, TextId label) {
    ImageCostIcon->Object().SetActive(shown);
    TextCost->Object().SetActive(shown);
    BtnUnlock->Object().SetActive(shown);
    // Leaves before the count and label are used, so `ShowCost(false)` can rely on their defaults.
    if (!shown) return;
    TextCost->Content = Engine::Format("{0}", count);
    // The label is the first text found below the button, so the template must have one there.
    BtnUnlock->Object().Below<Engine::Text>(true).front()->Content = Localized(label);
}

std::string TalentDetailView::GetUnlockCondition(const TalentItemView& item) {
    std::string talents;
    for (const int id : item.RequiredTalents()) {
        const Tables::GodWish* const talent = Table().GodWishByID.Find(id);
        if (talent == nullptr) continue;
        // Joins the names pair by pair: for A, B and C, it first holds A, then the text for A and
        // B, then the text for that result and C. The joining word thus comes from the localized
        // text. Ids without a row are skipped.
        talents = talents.empty() ? talent->Name : Localized(TextId::TalentAndTalent, talents, talent->Name);
    }
    const int level = item.TalentCfg->UnlockRoleLevel;
    if (talents.empty()) return Localized(TextId::NeedsLevel, level);
    // A level of 0 or less means that no level is required, so only the talents are named.
    if (level <= 0) return Localized(TextId::NeedsTalents, talents);
    return Localized(TextId::NeedsLevelAndTalents, level, talents);
}

void TalentDetailView::UpdateRewardColumn() {
    const TalentInfo& talent = *m_CurCheckItem->Talent;
    const Tables::GodWish& row = *m_CurCheckItem->TalentCfg;
    // Stays visible until both rewards have been taken.
    RewardColumn->SetActive(!talent.IsUnlockRewardGet || !talent.IsMaxLevelRewardGet);
    // The reward for learning comes first, and the one for the last level takes its place once the
    // first is taken. The last argument tells whether the condition is met: at level 1 of 3 it is
    // true for the first reward and false for the second. `m_TalentRewardType` must match what is
    // shown, as `GetTalentReward` asks for that type.
    if (talent.IsUnlockRewardGet) {
        m_TalentRewardType = TalentRewardType::MaxLevel;
        TextRewardLabel->Content = Localized(TextId::RewardForLastLevel);
        RewardItemView->SetRewardProp(row.MaxLevelReward, row.MaxLevelRewardNum, m_CurCheckItem->IsMaxLevel());
    } else {
        m_TalentRewardType = TalentRewardType::Unlock;
        TextRewardLabel->Content = Localized(TextId::RewardForLearning);
        RewardItemView->SetRewardProp(row.UnlockReward, row.UnlockRewardNum, talent.Level > 0);
    }
}

void TalentDetailView::UnlockOrIntensifyTalent() {
    const TalentInfo& talent = *m_CurCheckItem->Talent;
    // Decides by the talent's present level, so after learning it the same button raises it.
    if (talent.Level == 0) {
        GameplayDataVisitor::UnlockTalent(talent.Id, [this](TalentInfo* changed) { OnTalentUnlock(*changed); });
    } else {
        GameplayDataVisitor::IntensifyTalent(talent.Id, [this](TalentInfo* changed) { OnTalentIntensify(*changed); });
    }
}

void TalentDetailView::OnTalentUnlock(TalentInfo& talent) {
    SystemController::ViewSystem->ShowMessageTip(Localized(TextId::TalentLearned));
    // Does by hand what `Open` would do for an unlocked talent. The condition text needs no
    // change, as it was already hidden when the button could be pressed.
    LockedTips->SetActive(false);
    ShowStep(*m_CurCheckItem);
    UpdateRewardColumn();
    OnTalentUnlocked(talent);
}

void TalentDetailView::OnTalentIntensify(TalentInfo& talent) {
    SystemController::ViewSystem->ShowMessageTip(Localized(TextId::TalentRaised));
    ShowStep(*m_CurCheckItem);
    UpdateRewardColumn();
    OnTalentIntensified(talent);
}

// The arguments are ignored, because the talent and the reward type already say which reward is
// meant.
void TalentDetailView::GetTalentReward(int, int) {
    GameplayDataVisitor::GetTalentReward(m_CurCheckItem->Talent->Id, m_TalentRewardType,
                                         [this](int propId, int) { OnTalentRewardGet(propId); });
}

void TalentDetailView::OnTalentRewardGet(int rewardProp) {
    // Moves the column on to the next reward, or hides it, before the result opens.
    UpdateRewardColumn();
    RewardsResultView::Open({rewardProp});
}

}  // namespace Ashvane
