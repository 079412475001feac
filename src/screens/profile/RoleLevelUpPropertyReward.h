#pragma once

#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// What a level adds to one of a hero's values.
class RoleLevelUpPropertyReward : public Engine::Component {
public:
    Engine::Ref<Engine::Sprite> HealthIcon, GoldIcon, RebirthIcon;  // none: the pictures of these names
    Engine::Ref<Engine::Text> TextLevel, TextRewardInfo;
    Engine::Ref<Engine::Image> ImageRewardIcon;
    int RewardLevel = 0;

    void SetInfo(int level, int propertyId, int num);  // 1: health, 2: gold at the start, 3: rebirths
    void UpdateActiveStatus(bool isActive);            // whether the hero has reached the level

private:
    void ShowReward(Engine::Sprite* icon, std::string_view address, std::string_view pattern, int num);

    RowPicture m_Picture;
};

}  // namespace Ashvane
