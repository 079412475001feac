#pragma once

#include "engine/base/Ref.h"
#include "engine/ui/Button.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// Shows the values that a hero gets by spending his experience on levels, and the button that does it.
class RoleUpLevelView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> TextCurLevel, TextTargetLevel;
    Engine::Ref<Engine::Text> TextCurHealth, TextTargetHealth;
    Engine::Ref<Engine::Text> TextCurGold, TextTargetGold;
    Engine::Ref<Engine::Text> TextCurRebirthTime, TextTargetRebirthTime;
    Engine::Ref<Engine::Button> BtnConfirm, BtnClose;

    void Open(int roleId, int curLevel, int curExp);
    void UpLevel();
    void Close();

protected:
    void OnWake() override;

private:
    int m_RoleID = 0;
};

}  // namespace Ashvane
