#pragma once

#include <limits>
#include <vector>

#include "engine/assets/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "screens/PropItem.h"
#include "screens/profile/RoleLevelUpPropertyReward.h"

namespace Ashvane {

// Lists the rewards for each of a hero's levels, and the prop for the last one.
class RoleLevelUpRewardView : public Engine::Component {
public:
    Engine::Ref<Engine::Template> PropertyRewardTemplate, PropRewardTemplate;
    Engine::Ref<Engine::SceneObject> PropertyRewardTrans, PropRewardTrans;
    Engine::Ref<Engine::Text> TextFinalRewardLevel;
    Engine::Ref<Engine::Button> BtnConfirm, BtnClose;

    void Open(int roleID);
    void GetReward();
    void Close();

protected:
    void OnWake() override;

private:
    void LoadRewards(int roleID);
    void ShowFinalReward(int level, int propId, std::size_t position);

    int m_ViewRoleId = 0;                                                   // id of the hero whose rewards are listed
    std::vector<Engine::Ref<RoleLevelUpPropertyReward>> m_PropertyRewards;  // both lists are reused; see `EntryAt`
    std::vector<Engine::Ref<PropItem>> m_PropRewards;
    bool m_IsFinalRewardGet = false;  // shared by all heroes
    int m_FinalRewardRequiredLevel = std::numeric_limits<int>::max();
};

}  // namespace Ashvane
