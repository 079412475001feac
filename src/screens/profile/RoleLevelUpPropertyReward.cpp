/*
 * Fills one row of the reward list and is used again for other heroes, so each call has to undo
 * what the last one left. `SetInfo` picks the text and picture by property and hands them to
 * `ShowReward`. `UpdateActiveStatus` is separate, because the hero's level can change while the
 * list stays the same.
 */
#include "screens/profile/RoleLevelUpPropertyReward.h"

#include "data/GameplayDataVisitor.h"
#include "data/LocalizationSystem.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::RoleLevelUpPropertyReward, (), HealthIcon, GoldIcon, RebirthIcon, TextLevel, ImageRewardIcon,
         TextRewardInfo);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleLevelUpPropertyReward);

void RoleLevelUpPropertyReward::SetInfo(int level, int propertyId, int num) {
    using Tables::TextId;
    // Kept so that the view can compare it with the hero's level later.
    RewardLevel = level;
    TextLevel->Content = Localized(TextId::RewardLevel, level);
    if (propertyId == LevelUpProp::Health) ShowReward(HealthIcon.Get(), "HealthIcon", TextId::MoreHealth, num);
    if (propertyId == LevelUpProp::InitialGold) ShowReward(GoldIcon.Get(), "GoldIcon", TextId::MoreGold, num);
    if (propertyId == LevelUpProp::RebirthTime) ShowReward(RebirthIcon.Get(), "RebirthIcon", TextId::MoreLives, num);
    // The view hides its rows before it refills them, so a reused one has to be switched on again.
    Object().SetActive(true);
}

void RoleLevelUpPropertyReward::ShowReward(Engine::Sprite* icon, std::string_view address, Tables::TextId text,
                                           int num) {
    TextRewardInfo->Content = Localized(text, num);
    if (icon == nullptr) return m_Picture.Load(*ImageRewardIcon, address, "A reward for a level");
    // A load from an earlier use of this row must not replace the picture that is set next.
    m_Picture.Cancel();
    ImageRewardIcon->Picture = icon;
}

void RoleLevelUpPropertyReward::UpdateActiveStatus(bool isActive) {
    constexpr Engine::Color White{1, 1, 1, 1}, Grey{0.5f, 0.5f, 0.5f, 1};
    TextLevel->Tint = TextRewardInfo->Tint = isActive ? White : Grey;
}

}  // namespace Ashvane
