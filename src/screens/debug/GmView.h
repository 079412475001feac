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

// The developers' panel: changes rooms, heroes, wishes and monsters. The game is paused while it is open.
class GmView : public Engine::Component {
public:
    static GmView* Instance();  // none before the first `Call`
    static void Call();         // opens the panel from the console; does nothing in a scene without the game

    Engine::Ref<Engine::Button> BtnKillSingleMonster, BtnKillAllMonster;
    Engine::Ref<Engine::Button> BtnEntrance;  // visible from the first `Call` on; opens the panel again
    Engine::Ref<Engine::Button> BtnClose;
    Engine::Ref<Engine::Text> TextPlayerId;
    Engine::Ref<Engine::Toggle> ToggleDamagePreview;
    Engine::Ref<Engine::SceneObject> ViewContent;  // the part that opens and closes
    Engine::Ref<Engine::Dropdown> DropdownFunction;
    std::vector<Engine::Ref<GmTabViewBase>> TabViews;  // in the order of the functions

    void Open();
    void Close();
    void OnFunctionSelect(int functionIndex);  // -1 shows no tab

protected:
    void OnWake() override;
    void OnEnable() override;

private:
    void KillSingleMonster();
    void KillAllMonster();
    static void PreviewDamage(bool shown);

    int m_ViewTabIndex = -1;  // index of the shown tab
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
