#pragma once

#include <vector>

#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "screens/RewardItemView.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Lists the props that the player has just received.
class RewardsResultView : public ViewBase {
public:
    RewardsResultView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open(std::vector<int> rewards);

    void SetRewardList(std::vector<int> rewards);  // ids of props

    ViewType ReturnType() const override { return ViewType::Tip; }

private:
    void OnTemplateLoaded(Engine::Template* loaded);
    void Fill();
    void Close();

    Engine::SceneObject& m_RewardListView;
    Engine::Held<Engine::Template> m_RewardItemTemplate;
    std::vector<Engine::Ref<RewardItemView>> m_RewardItemViews;  // reused; see `EntryAt`
    std::vector<int> m_Rewards;
};

}  // namespace Ashvane
