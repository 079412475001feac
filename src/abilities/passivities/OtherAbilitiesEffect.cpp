/*
 * Applies a change to the owner's other abilities, now and on acquisition, and takes it back at
 * the end.
 */
#include "abilities/passivities/OtherAbilitiesEffect.h"

namespace Ashvane {

void OtherAbilitiesEffect::Spread() {
    AbilityDirector& director = *Ability().Director();
    director.Foreach([this](IAbilityBehaviour& other) { OnAcquire(other); });
    director.OnAbilityAcquire += Engine::Bind<&OtherAbilitiesEffect::OnAcquire>(*this);
}

void OtherAbilitiesEffect::OnAcquire(IAbilityBehaviour& other) {
    if (&other != &Ability() && Concerns(other)) Change(other);
}

// Concerns is asked again here, so it must answer as it did when the change was made, or the
// change stays behind.
void OtherAbilitiesEffect::Undo() {
    AbilityDirector& director = *Ability().Director();
    director.OnAbilityAcquire -= Engine::Bind<&OtherAbilitiesEffect::OnAcquire>(*this);
    director.Foreach([this](IAbilityBehaviour& other) {
        if (&other != &Ability() && Concerns(other)) ChangeBack(other);
    });
}

}  // namespace Ashvane
