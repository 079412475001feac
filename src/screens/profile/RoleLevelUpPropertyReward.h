#pragma once

#include "data/rows/TextId.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// A row of the list of rewards: the value that a level adds to the hero.
class RoleLevelUpPropertyReward : public Engine::Component {
public:
    // Without one of them, the picture with its name is loaded.
    Engine::OptionalRef<Engine::Sprite> HealthIcon, GoldIcon, RebirthIcon;
    Engine::Ref<Engine::Text> TextLevel, TextRewardInfo;
    Engine::Ref<Engine::Image> ImageRewardIcon;
    int RewardLevel = 0;

    void SetInfo(int level, int propertyId, int num);  // `propertyId`: 1 health, 2 gold at the start, 3 rebirths
    void UpdateActiveStatus(bool isActive);            // `isActive`: the hero has reached the level

private:
    void ShowReward(Engine::Sprite* icon, std::string_view address, Tables::TextId text, int num);

    RowPicture m_Picture;
};

}  // namespace Ashvane
