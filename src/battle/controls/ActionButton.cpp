/*
 * Turns touches into pressed and released events, with effects and a sound on each press. Down and
 * enter both press, while up, exit, lost focus and disabling all release. Listeners must therefore
 * accept repeated values and a release without a press.
 */
#include "battle/controls/ActionButton.h"

#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/References.h"
#include "engine/ui/DescribeUi.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::ActionButton, (Ashvane::Engine::Selectable), ActionSound, ClickEffects);

namespace Ashvane {

CONTENT_KIND(Engine::Component, ActionButton);

using Engine::PointerChange;

void ActionButton::Act(PointerChange change, Engine::Pointer&) {
    if (change == PointerChange::Down || change == PointerChange::Enter) Press();
    if (change == PointerChange::Up || change == PointerChange::Exit) OnButtonClick.Raise(false);
}

void ActionButton::Press() {
    OnButtonClick.Raise(true);
    for (const auto& effect : ClickEffects) {
        if (!effect) continue;
        // Stopped first, so that a quick second press starts the effect over.
        effect->Stop();
        effect->Play();
    }
    SystemController::AudioSystem->Play2DSound(ActionSound);
}

void ActionButton::OnFocus(bool focused) {
    // Releases the action even if no up event follows.
    if (!focused) OnButtonClick.Raise(false);
}

}  // namespace Ashvane
