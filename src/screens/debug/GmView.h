#pragma once

#include <vector>

#include "battle/ControlLock.h"
#include "engine/base/Ref.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "screens/debug/GmTabViewBase.h"

namespace Ashvane {

// The developers' panel: jumps, heroes, wishes and monsters at will. The game stands still while it is open.
class GmView : public Engine::Component {
public:
    static GmView* Instance();  // none until it was called for the first time
    static void Call();         // opens it, from the console; nothing happens in a scene without a game

    Engine::Ref<Engine::Button> BtnKillSingleMonster, BtnKillAllMonster;
    Engine::Ref<Engine::Button> BtnEntrance;  // stays on the screen from the first time on, and opens the panel again
    Engine::Ref<Engine::Button> BtnClose;
    Engine::Ref<Engine::Text> TextPlayerId;
    Engine::Ref<Engine::Toggle> ToggleDamagePreview;
    Engine::Ref<Engine::SceneObject> ViewContent;  // what opens and closes
    Engine::Ref<Engine::Dropdown> DropdownFunction;
    std::vector<Engine::Ref<GmTabViewBase>> TabViews;  // in the order of the functions

    void Open();
    void Close();
    void OnFunctionSelect(int functionIndex);  // -1: none

protected:
    void OnWake() override;
    void OnEnable() override;

private:
    void KillSingleMonster();
    void KillAllMonster();
    static void PreviewDamage(bool shown);

    int m_ViewTabIndex = -1;  // the tab that is shown
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
