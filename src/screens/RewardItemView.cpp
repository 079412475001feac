/*
 * Fills one entry of a reward list and decides what a tap on it does. SetRewardProp stores the id,
 * number and availability because OnPointerClick needs them again later.
 */
#include "screens/RewardItemView.h"

#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/PropDetailView.h"
#include "screens/PropIcon.h"

DESCRIBE(Ashvane::RewardItemView, (), ImageIcon, TextNum);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RewardItemView);

void RewardItemView::SetRewardProp(int rewardPropId, int rewardPropNum, bool canGet) {
    m_RewardPropId = rewardPropId;
    m_RewardNum = rewardPropNum;
    m_CanGet = canGet;
    ShowPropIcon(m_Icon, *ImageIcon, rewardPropId);
    TextNum->Content = Engine::Format("x{0}", rewardPropNum);
    // A number of 0 hides the label instead of showing "x0". RewardsResultView relies on this to
    // list props without amounts.
    TextNum->Object().SetActive(rewardPropNum != 0);
}

void RewardItemView::OnPointerClick(Engine::Pointer&) {
    if (m_CanGet) return AskRewardAction(m_RewardPropId, m_RewardNum);
    PropDetailView::Open(m_RewardPropId);
}

}  // namespace Ashvane
