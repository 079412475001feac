/*
 * Holds the references to the stick, the buttons and the icons, together with the stage that is
 * shown. The controls are used without a check as soon as the component wakes, so the content has
 * to fill them in. Other code can read the stage, but changes it only through the two stage
 * events.
 */
#pragma once

#include <array>

#include "battle/InputStages.h"
#include "battle/controls/ActionButton.h"
#include "battle/controls/Joystick.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "levels/objects/GameEvents.h"

namespace Ashvane {

// The controls on the screen: those for the fight, and over them those for an object that the hero can use.
class UIPlayerInput : public Engine::Component {
public:
    using Stage = InputStage;
    using InteractiveType = Ashvane::InteractiveType;

    // One picture for each interactive type, which `ShowObject` puts on the button.
    struct InteractiveIconDic {
        Engine::Ref<Engine::Sprite> Common, ActiveDoor, Npc;
    };

    // The member has the name of its type, so the type has to be qualified here.
    Engine::Ref<Ashvane::Joystick> Joystick;
    Engine::Ref<ActionButton> Dash, NormalAttack, SpecialAttack, GodLike;
    Engine::Ref<Engine::Button> Interactive, ExtraInteractive;
    InteractiveIconDic IconDic;

    Stage CurrentStage() const { return m_CurrentStage; }

protected:
    void OnWake() override;
    void OnStart() override;
    void OnEnable() override;

private:
    void Connect();
    void OnStageChanged(const GameEvent::InputStageChanged& event);
    void RecoverToLastStage(const GameEvent::RecoverInputStage&);
    void ShowObject(const GameEvent::InputStageChanged& event);
    void ShowStage(Stage stage, bool shown);

    void OnRoleChanged(int);
    void ShowGodLike() { GodLike->Object().SetActive(true); }
    void HideGodLike() { GodLike->Object().SetActive(false); }

    // Looked up on waking; null if the button has no text.
    Engine::Ref<Engine::Text> m_InteractiveTipsText, m_ExtraInteractiveTipsText;
    std::array<Engine::Ref<Engine::SceneObject>, 3> m_UIStages;  // by stage
    // The last stage is None until the first change, which means that there is nothing to return
    // to.
    Stage m_LastStage = Stage::None, m_CurrentStage = Stage::None;
};

}  // namespace Ashvane
