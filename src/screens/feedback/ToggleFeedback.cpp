/*
 * Makes the feedback follow a toggle and plays a sound when it changes. It listens only while
 * enabled, and takes over the toggle's state on enabling to catch up with changes it missed.
 */
#include <string>

#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Toggle.h"
#include "screens/feedback/InteractionFeedback.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

// On while the toggle is on.
class ToggleFeedback : public InteractionFeedback {
public:
    Engine::Ref<Engine::Toggle> TargetToggle;
    Engine::AddressOf<Engine::AudioClip> ToggleOnAudio, ToggleOffAudio;

protected:
    void OnEnable() override {
        // Without a toggle there is nothing to follow, so the component disables itself. OnDisable
        // therefore has to check the reference, too.
        if (!TargetToggle) return SetEnabled(false);
        TargetToggle->Changed.Add(Engine::Bind<&ToggleFeedback::OnToggleChanged>(*this));
        // Calls Switch rather than OnToggleChanged, so that catching up makes no sound.
        Switch(TargetToggle->On());
    }
    void OnDisable() override {
        if (TargetToggle) TargetToggle->Changed.Remove(Engine::Bind<&ToggleFeedback::OnToggleChanged>(*this));
    }

private:
    void OnToggleChanged(bool isOn) {
        Switch(isOn);
        const std::string& sound = isOn ? ToggleOnAudio : ToggleOffAudio;
        if (!sound.empty()) SystemController::AudioSystem->Play2DSound(sound);
    }
};

DESCRIBE(ToggleFeedback, (), Transitions, TargetToggle, ToggleOnAudio, ToggleOffAudio);

CONTENT_KIND(Engine::Component, ToggleFeedback);

}  // namespace Ashvane
