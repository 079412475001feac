#pragma once

#include <limits>
#include <vector>

#include "data/DataTableSystem.h"
#include "engine/assets/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "screens/PropItem.h"
#include "screens/profile/RoleLevelUpPropertyReward.h"

namespace Ashvane {

// What each level gives a hero, and the prop for the last one.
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

    int m_ViewRoleId = 0;                                                   // whose rewards are listed
    std::vector<Engine::Ref<RoleLevelUpPropertyReward>> m_PropertyRewards;  // both: those made so far
    std::vector<Engine::Ref<PropItem>> m_PropRewards;
    bool m_IsFinalRewardGet = false;  // by whichever hero
    int m_FinalRewardRequiredLevel = std::numeric_limits<int>::max();
};

}  // namespace Ashvane
