#pragma once

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// A reward in a list. A tap requests the reward if it is available, and opens its details otherwise.
class RewardItemView : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageIcon;
    Engine::Ref<Engine::Text> TextNum;
    Engine::Listener<int, int> AskRewardAction;  // gets the prop's id and the number

    void SetRewardProp(int rewardPropId, int rewardPropNum, bool canGet);

    void OnPointerClick(Engine::Pointer&) override;

private:
    int m_RewardPropId = 0, m_RewardNum = 0;
    bool m_CanGet = false;
    RowPicture m_Icon;
};

}  // namespace Ashvane
