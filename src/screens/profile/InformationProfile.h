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

// The page with a hero's story, values and level. The level can be raised only in the hub.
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
    AuthorityGroup Authority;  // the authority in use, with one lit mark for each of its levels
    LevelInfo Level;
    PropertyInfo GameplayProperties;
    Engine::Ref<RoleExpProgressBar> ExpProgressBar;
    Engine::Ref<Engine::Text> TextLevelUpTip, TextMaxLevelTip;  // shown outside the hub, and at the highest level
    Engine::Ref<Engine::Button> BtnLevelUp;
    Engine::Ref<RoleUpLevelView> UpLevelView;
    Engine::Ref<RoleLevelUpRewardView> GetRewardView;

    void OnViewRoleChanged(int roleID) override;
    void SetRoleProfile(int roleID);
    void SetExperience(int experience);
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
