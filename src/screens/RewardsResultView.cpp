/*
 * Opens a list of props and fills it with one entry per id, from a template that is loaded on
 * first use. Open passes the ids to SetRewardList, which stores them before it does anything else,
 * because Fill reads m_Rewards whether it runs at once or after the load.
 */
#include "screens/RewardsResultView.h"

#include <utility>

#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "engine/ui/Button.h"
#include "screens/EntryAt.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(RewardsResult, RewardsResultView);

RewardsResultView::RewardsResultView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root), m_RewardListView(FindObject("Content/RewardList/Viewport/Content")) {
    Find<Engine::Button>("Content/Btn_Close").Clicked.Add(Engine::Bind<&RewardsResultView::Close>(*this));
}

void RewardsResultView::Open(std::vector<int> rewards) {
    const auto fill = [rewards = std::move(rewards)](RewardsResultView& result) { result.SetRewardList(rewards); };
    SystemController::ViewSystem->Open(ViewFactory::ViewId::RewardsResult,
                                       Engine::BindClosure(*SystemController::ViewSystem, fill));
}

void RewardsResultView::SetRewardList(std::vector<int> rewards) {
    m_Rewards = std::move(rewards);
    // A template that was loaded once stays held, so later lists are filled without another load.
    if (m_RewardItemTemplate) return Fill();
    AddressableUtility::LoadObject<Engine::Template>("RewardItem",
                                                     Engine::Bind<&RewardsResultView::OnTemplateLoaded>(*this));
}

void RewardsResultView::OnTemplateLoaded(Engine::Template* loaded) {
    // After a failed load the holder stays empty, so the next SetRewardList asks for the template
    // again.
    if (loaded == nullptr) return;
    m_RewardItemTemplate = Engine::Held(loaded);
    Fill();
}

void RewardsResultView::Fill() {
    for (std::size_t i = 0; i < m_Rewards.size(); i++) {
        RewardItemView& item =
            EntryAt(m_RewardItemViews, i, m_RewardItemTemplate->Original(), m_RewardListView.GetTransform());
        // The 0 hides the number, and false makes a tap open the prop's details instead of
        // requesting it.
        item.SetRewardProp(m_Rewards[i], 0, false);
        item.Object().SetActive(true);
    }
}

void RewardsResultView::Close() { SystemController::ViewSystem->Hide(*this); }

}  // namespace Ashvane
