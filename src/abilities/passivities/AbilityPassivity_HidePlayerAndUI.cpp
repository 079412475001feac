/*
 * Takes the player's hero off the screen and blocks its control while an ability is held. Begin
 * silences the hero's abilities, stops its rendering and switches buttons and input off; Undo
 * reverses each of these steps.
 */
#include "abilities/GameEvents.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/PassivityEffect.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerInput.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Hides the player's hero and the controls, and switches the player's input off. The owner of the ability may be
// another actor.
class AbilityPassivity_HidePlayerAndUI : public AbilityPassivity {
public:
    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_HidePlayerAndUI, ());

CONTENT_KIND(AbilityPassivity, AbilityPassivity_HidePlayerAndUI);

class AbilityPassivity_HidePlayerAndUI::Effect : public PassivityEffect {
public:
    void Begin(PlayerActor& hero) {
        m_Hero = &hero;
        hero.AddTag(ActorTag::SilenceAbility);
        hero.DisableRenderer();
        ShowControls(false);
    }

protected:
    void Undo() override {
        // The hero isn't necessarily the owner and may be gone by now, so the reference is
        // checked. The controls come back in either case.
        if (m_Hero) {
            m_Hero->RemoveTag(ActorTag::SilenceAbility);
            m_Hero->EnableRenderer();
        }
        ShowControls(true);
    }

private:
    static void ShowControls(bool shown) {
        // Buttons and input are switched together, so that the display matches what the player can
        // do.
        EventDispatcher<GameEvent::ControlBattleButtons>::Invoke({.DisplayControlButtons = shown});
        SystemController::LocalPlayerSystem->Input().ToggleInputAction(shown);
    }

    Engine::Ref<PlayerActor> m_Hero;
};

void AbilityPassivity_HidePlayerAndUI::Enable(IAbilityBehaviour& behaviour) const {
    PlayerActor* const hero = Hero();
    // Without a hero nothing is hidden, and the controls stay as they are.
    if (hero != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*hero);
}

}  // namespace Ashvane
