#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// How far a hero is on his way to the next level. Another picture shows that he has more than he needs.
class RoleExpProgressBar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> NormalProgress, OverFlowProgress;
    Engine::Ref<Engine::Text> ExpValue;

    void SetExp(int curExp, int levelUpNeedExp);
    void SetExp(int curExp) { SetExp(curExp, m_LevelUpNeedExp); }
    bool CanUpLevel() const { return m_LevelUpNeedExp != 0 && m_CurExp >= m_LevelUpNeedExp; }

private:
    int m_CurExp = 0;
    int m_LevelUpNeedExp = 0;  // 0: there is no next level
};

}  // namespace Ashvane
