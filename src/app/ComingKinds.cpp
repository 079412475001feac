#include "app/ComingKinds.h"

#include "engine/data/LaterKinds.h"

namespace Ashvane {

void AnnounceComingKinds() {
    Engine::LaterKinds::Expect({
        "AbilityDetailItemView",
        "AbilityIntensifyItemView",
        "AbilityItemView",
        "AbilityProfile",
        "ActiveableObject",
        "Animation",
        "ArtemisStyleItemView",
        "AuthorityDropDown",
        "AuthorityDropdownOption",
        "EmptyForRaycast",
        "GameplayPropertyItemView",
        "InformationProfile",
        "MainAbilityProfileItem",
        "MinorAbilityProfileItem",
        "Other",
        "PointerFeedback",
        "PositionNotifyIcon",
        "PositionNotifyManager",
        "PropItem",
        "RemouldAbilityItemView",
        "RewardItemView",
        "RoleExpProgressBar",
        "RoleLevelUpPropertyReward",
        "RoleLevelUpRewardView",
        "RoleProfileIcon",
        "RoleProfileTab",
        "RoleUpLevelView",
        "ScaleTransition",
        "TalentDetailView",
        "TalentItemView",
        "TalentProfile",
    });
}

}  // namespace Ashvane
