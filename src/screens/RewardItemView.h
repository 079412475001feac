#pragma once

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// A reward. A tap asks for it when it can be had, and tells more about it otherwise.
class RewardItemView : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageIcon;
    Engine::Ref<Engine::Text> TextNum;
    Engine::Listener<int, int> AskRewardAction;  // with the prop and how many

    void SetRewardProp(int rewardPropId, int rewardPropNum, bool canGet);

    void OnPointerClick(Engine::Pointer&) override;

private:
    int m_RewardPropId = 0, m_RewardNum = 0;
    bool m_CanGet = false;
    RowPicture m_Icon;
};

}  // namespace Ashvane
