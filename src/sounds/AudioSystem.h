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

// Plays sounds by address, and one piece of music at a time.
class AudioSystem : public SystemBase {
public:
    static constexpr float MaxVolume = 1;             // full volume of music
    static constexpr float MusicChangeSpeed = 0.09f;  // volume per step of a fade, every 0.1 seconds

    // Plays the sound: at once when its clip is in memory, as those of the game's own effects are, else once it is
    // loaded. The callback gets the element before the sound starts; a looping sound is stopped through it. Nothing is
    // played when the callback's receiver was destroyed in the meantime.
    void Play2DSound(const std::string& audioAddress, Engine::Listener<AudioElement&> callback = {}, bool loop = false,
                     float volume = 1);

    // The current music plays until the next one is loaded. The first form fades to a piece, which then loops. The
    // others start at once: they play `fadeOut` and `fadeIn` once, then loop the last part, without gaps. Parts that
    // can't be loaded are left out.
    void PlayMusic(const std::string& audioAddress, float volume);
    void PlayMusic(std::string fadeIn, std::string loop, float volume);
    void PlayMusic(std::string fadeOut, std::string fadeIn, std::string loop, float volume);
    void StopMusic();  // doesn't end a running fade of `PlayMusic`, which still starts its piece
    void MuteMusic();
    void UnMuteMusic();
    // Plays the music; nullptr in a scene without one.
    Engine::AudioSource* GetAudioSource() const { return m_Music.Get(); }

protected:
    void Start() override;

private:
    using Clip = Engine::Held<Engine::AudioClip>;

    Engine::Transform& Parent();
    void PlayParts(std::vector<std::string> addresses, float volume);
    Engine::Routine OneAfterTheOther(std::vector<std::string> addresses, float volume);
    Engine::Routine FadeOverTo(Clip clip, float volume);
    Engine::Routine LoadEffects();
    void PlayOnElement(const Clip& clip, const Engine::Listener<AudioElement&>& callback, bool loop, float volume);

    Engine::Ref<Engine::Transform> m_AudioParent;  // parent of all playing sounds
    Engine::Ref<Engine::AudioSource> m_Music;
    std::vector<Clip> m_Effects;  // the clips of fights, doors and buttons
    std::shared_ptr<Task> m_MusicPlayingTask, m_ChangeTask;
};

}  // namespace Ashvane
