#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/Fwd.h"
#include "engine/base/Listener.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Transform.h"
#include "sounds/Fwd.h"

namespace Ashvane {

// Plays sounds by address, and one piece of music.
class AudioSystem : public SystemBase {
public:
    static constexpr float MaxVolume = 1;             // of music
    static constexpr float MusicChangeSpeed = 0.09f;  // of its volume, every tenth of a second

    // Once its clip is loaded. The callback gets the playing element before it starts, and can stop a loop with it.
    // Nothing is played for a callback whose receiver is gone by then.
    void Play2DSound(const std::string& audioAddress, Engine::Listener<AudioElement&> callback = {}, bool loop = false,
                     float volume = 1);

    // Music goes on until the next one is loaded. The first form fades over to a piece, which then goes on and on. The
    // others begin at once: what they name before the loop is heard once, and parts that can't be loaded are left out.
    void PlayMusic(const std::string& audioAddress, float volume);
    void PlayMusic(std::string fadeIn, std::string loop, float volume);
    void PlayMusic(std::string fadeOut, std::string fadeIn, std::string loop, float volume);
    void StopMusic();  // a fade to another piece goes on
    void MuteMusic();
    void UnMuteMusic();
    Engine::AudioSource* GetAudioSource() const { return m_Music.Get(); }  // of the music; none in a scene without

protected:
    void Start() override;

private:
    using Clip = Engine::Held<Engine::AudioClip>;

    Engine::Transform& Parent();
    void PlayParts(std::vector<std::string> addresses, float volume);
    Engine::Routine OneAfterTheOther(std::vector<std::string> addresses, float volume);
    Engine::Routine FadeOverTo(Clip clip, float volume);
    void Begin(const Clip& clip, bool loop);

    Engine::Ref<Engine::Transform> m_AudioParent;  // above all sounds
    Engine::Ref<Engine::AudioSource> m_Music;
    Clip m_MusicClip;  // that it plays
    std::shared_ptr<Task> m_MusicPlayingTask, m_ChangeTask;
};

}  // namespace Ashvane
