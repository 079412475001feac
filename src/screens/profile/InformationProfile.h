#pragma once

#include <vector>

#include "data/GameEvents.h"
#include "engine/ui/Button.h"
#include "screens/profile/ActiveableObject.h"
#include "screens/profile/GameplayPropertyItemView.h"
#include "screens/profile/RoleExpProgressBar.h"
#include "screens/profile/RoleLevelUpRewardView.h"
#include "screens/profile/RoleProfileTabView.h"
#include "screens/profile/RoleUpLevelView.h"

namespace Ashvane {

// Who a hero is, and his level. He rises in the hub only.
class InformationProfile : public RoleProfileTabView {
public:
    struct AuthorityGroup {
        Engine::Ref<Engine::Text> TextName;
        std::vector<Engine::Ref<ActiveableObject>> LevelIcon;
    };
    struct LevelInfo {
        Engine::Ref<Engine::Text> TextLevel;
        Engine::Ref<Engine::Button> BtnLevelReward;
    };
    struct PropertyInfo {
        Engine::Ref<GameplayPropertyItemView> Health, Gold, Rebirth;
    };

    Engine::Ref<Engine::Text> TextRoleName, TextRoleDescription;
    AuthorityGroup Authority;  // the one that he uses, with a lit mark for each of its levels
    LevelInfo Level;
    PropertyInfo GameplayProperties;
    Engine::Ref<RoleExpProgressBar> ExpProgressBar;
    Engine::Ref<Engine::Text> TextLevelUpTip, TextMaxLevelTip;  // he isn't in the hub; he has his last level
    Engine::Ref<Engine::Button> BtnLevelUp;
    Engine::Ref<RoleUpLevelView> UpLevelView;
    Engine::Ref<RoleLevelUpRewardView> GetRewardView;

    void OnViewRoleChanged(int roleID) override;
    void SetRoleProfile(int roleID);
    static bool IsSafe();

protected:
    void OnWake() override;
    void OnShow() override;
    void OnHide() override;

private:
    void ShowAuthority(int roleID);
    void ShowLevelUp(int roleID, int level);
    void UpLevel();
    void GetReward();
    void OnRoleLevelUp(const GameEvent::RoleLevelUp& event);
    void ClosePopups();
};

}  // namespace Ashvane
