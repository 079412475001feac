/*
 * Starts a sound through the audio system's 2D playback and succeeds in the same call, so the tree
 * goes on without waiting for the sound to end.
 */
#include "battle/tasks/MonsterActionTask.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

class PlaySound : public MonsterActionTask {
public:
    Engine::AddressOf<Engine::AudioClip> SoundName;

private:
    void Execute() override;
};

DESCRIBE(PlaySound, (), SoundName);

CONTENT_KIND(Engine::TreeNode, PlaySound);

void PlaySound::Execute() {
    SystemController::AudioSystem->Play2DSound(SoundName);
    End(true);
}

}  // namespace Ashvane
