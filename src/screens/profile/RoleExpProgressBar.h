#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// The hero's experience on the way to the next level. `OverFlowProgress` is shown when there is more than the level
// needs.
class RoleExpProgressBar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> NormalProgress, OverFlowProgress;
    Engine::Ref<Engine::Text> ExpValue;

    void SetExp(int curExp, int levelUpNeedExp);
    void SetExp(int curExp) { SetExp(curExp, m_LevelUpNeedExp); }
    bool CanUpLevel() const { return m_LevelUpNeedExp != 0 && m_CurExp >= m_LevelUpNeedExp; }

private:
    int m_CurExp = 0;
    int m_LevelUpNeedExp = 0;  // 0 without a next level
};

}  // namespace Ashvane
