/*
 * Turns pointer events into the on and off state of a widget and plays a sound for a click. The
 * state drives the transitions, while the sound depends on the click alone.
 */
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Pointer.h"
#include "screens/feedback/InteractionFeedback.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

// On while the widget is pressed.
class PointerFeedback : public InteractionFeedback,
                        public Engine::PointerDown,
                        public Engine::PointerUp,
                        public Engine::PointerExit,
                        public Engine::PointerClick {
public:
    Engine::AddressOf<Engine::AudioClip> ClickAudio;

    void OnPointerDown(Engine::Pointer&) override { Switch(true); }
    void OnPointerUp(Engine::Pointer&) override { Switch(false); }
    // Leaving the widget ends the press as well. If a release follows, Switch finds the state
    // already off and does nothing, so the transitions aren't started twice.
    void OnPointerExit(Engine::Pointer&) override { Switch(false); }
    void OnPointerClick(Engine::Pointer&) override {
        if (!ClickAudio.empty()) SystemController::AudioSystem->Play2DSound(ClickAudio);
    }

protected:
    void OnDisable() override { SwitchOffAtOnce(); }  // a hidden widget isn't told that it was let go
};

DESCRIBE(PointerFeedback, (), Transitions, ClickAudio);

CONTENT_KIND(Engine::Component, PointerFeedback);

}  // namespace Ashvane
