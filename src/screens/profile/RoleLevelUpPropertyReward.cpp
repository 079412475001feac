#include "screens/profile/RoleLevelUpPropertyReward.h"

#include "data/GameplayDataVisitor.h"
#include "engine/assets/AssetReferences.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::RoleLevelUpPropertyReward, (), HealthIcon, GoldIcon, RebirthIcon, TextLevel, ImageRewardIcon,
         TextRewardInfo);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleLevelUpPropertyReward);

void RoleLevelUpPropertyReward::SetInfo(int level, int propertyId, int num) {
    RewardLevel = level;
    TextLevel->Content = Engine::Format("{0}级：", level);
    if (propertyId == LevelUpProp::Health) ShowReward(HealthIcon.Get(), "HealthIcon", "生命 +{0}", num);
    if (propertyId == LevelUpProp::InitialGold) ShowReward(GoldIcon.Get(), "GoldIcon", "初始金币 +{0}", num);
    if (propertyId == LevelUpProp::RebirthTime) ShowReward(RebirthIcon.Get(), "RebirthIcon", "复活次数 +{0}", num);
    Object().SetActive(true);
}

void RoleLevelUpPropertyReward::ShowReward(Engine::Sprite* icon, std::string_view address, std::string_view pattern,
                                           int num) {
    TextRewardInfo->Content = Engine::Format(pattern, num);
    if (icon == nullptr) return m_Picture.Load(*ImageRewardIcon, address, "A reward for a level");
    m_Picture.Cancel();
    ImageRewardIcon->Picture = icon;
}

void RoleLevelUpPropertyReward::UpdateActiveStatus(bool isActive) {
    constexpr Engine::Color White{1, 1, 1, 1}, Grey{0.5f, 0.5f, 0.5f, 1};
    TextLevel->Tint = TextRewardInfo->Tint = isActive ? White : Grey;
}

}  // namespace Ashvane
