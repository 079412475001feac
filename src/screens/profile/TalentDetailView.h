/*
 * Declares the detail view of a talent, which works on a `TalentItemView` that belongs to someone
 * else. The view reports through its listeners when it closes and when a talent has been learned
 * or raised, so its owner can update what depends on it.
 */
#pragma once

#include <string>

#include "data/rows/TextId.h"
#include "engine/ui/Button.h"
#include "screens/RewardItemView.h"
#include "screens/profile/TalentItemView.h"

namespace Ashvane {

// The details of a talent: the cost of its next level, and its next reward.
class TalentDetailView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> ImageIcon, ImageCostIcon;
    Engine::Ref<Engine::SceneObject> LockedTips, RewardColumn;
    Engine::Ref<Engine::Text> TextName, TextLevel, TextDescription, TextCost, TextRewardLabel, TextUnlockCondition;
    Engine::Ref<Engine::Button> BtnUnlock, BtnClose;
    // The full name is needed because the member has the same name as its type and hides it inside
    // the class.
    Engine::Ref<Ashvane::RewardItemView> RewardItemView;

    Engine::Listener<> OnViewClosed;
    // Called after this view has redrawn itself.
    Engine::Listener<TalentInfo&> OnTalentUnlocked, OnTalentIntensified;

    void Open(TalentItemView& item);
    void Close();

protected:
    void OnWake() override;

private:
    void ShowLocked(const TalentItemView& item);
    void ShowStep(const TalentItemView& item);  // for an unlocked talent
    void ShowCost(bool shown, int count = 0, Tables::TextId label = {});
    static std::string GetUnlockCondition(const TalentItemView& item);
    void UpdateRewardColumn();

    void UnlockOrIntensifyTalent();
    void OnTalentUnlock(TalentInfo& talent);
    void OnTalentIntensify(TalentInfo& talent);
    void GetTalentReward(int rewardProp, int rewardNum);
    void OnTalentRewardGet(int rewardProp);

    Engine::Ref<TalentItemView> m_CurCheckItem;
    // The reward that the column shows at the moment; set by `UpdateRewardColumn`.
    TalentRewardType m_TalentRewardType = TalentRewardType::Unlock;
};

}  // namespace Ashvane
