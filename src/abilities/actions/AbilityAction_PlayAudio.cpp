/*
 * Hands an authored audio address to the audio system to be played as a 2D sound. Neither the
 * ability nor the target is used.
 */
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

// Plays a sound, at the same volume everywhere.
class AbilityAction_PlayAudio : public AbilityAction {
public:
    Engine::AddressOf<Engine::AudioClip> Audio;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_PlayAudio, (), Audio);

CONTENT_KIND(AbilityAction, AbilityAction_PlayAudio);

void AbilityAction_PlayAudio::Invoke(IAbilityBehaviour&, Engine::Tracked*) const {
    // No handle is kept, so this action can't stop the sound once it has been requested.
    SystemController::AudioSystem->Play2DSound(Audio);
}

}  // namespace Ashvane
