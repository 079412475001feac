#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "kit/runtime/Fwd.h"
#include "kit/runtime/sound/Audio.h"

namespace Halvexkit {

// The kit's own player of music and sound effects. Nothing of it is stored. Main thread only.
//
// What is heard is the entry's volume times its channel's times the global one. Ids count from 0 for both channels.
class AudioManager : public Engine::Component {
public:
    static AudioManager& Instance();

    static float GlobalVolume();
    static void SetGlobalVolume(float volume);
    static float GlobalMusicVolume();
    static void SetGlobalMusicVolume(float volume);
    static float GlobalSoundsVolume();
    static void SetGlobalSoundsVolume(float volume);

    static bool MusicClose();  // off: music is paused, and new music begins paused
    static void SetMusicClose(bool close);
    static bool SoundClose();  // off: sounds stop, and none begins
    static void SetSoundClose(bool close);

    // Whether a clip that already plays goes on instead of beginning once more. Off at first.
    static void SetIgnoreDuplicateMusic(bool ignore);
    static void SetIgnoreDuplicateSounds(bool ignore);
    static bool IgnoreDuplicateMusic();
    static bool IgnoreDuplicateSounds();

    // Fades out the music that plays, in `currentMusicFadeOutSeconds` when that is above 0, and fades in the new clip.
    static int PlayMusic(Engine::Ref<Engine::AudioClip> clip, float volume = 1, bool loop = false, bool persist = false,
                         float fadeInSeconds = 1, float fadeOutSeconds = 1, float currentMusicFadeOutSeconds = -1,
                         Engine::Transform* sourceTransform = nullptr);

    static int PlaySound(Engine::Ref<Engine::AudioClip> clip, float volume = 1, bool loop = false,
                         Engine::Transform* sourceTransform = nullptr, float pitch = 1);
    static int PlaySound(Engine::Ref<Engine::AudioClip> clip, bool loop, float pitch = 1);
    static int PlaySound(const std::string& soundName);  // a clip of the built-in resources

    static void StopAllMusic(float fadeOutSeconds = -1);  // above 0: instead of each entry's own
    static void StopAllSounds();
    static void StopAll(float fadeOutSeconds = -1);
    static void StopSoundById(int soundId);
    static void PauseAllMusic();
    static void PauseAllSounds();
    static void PauseAll();
    static void ResumeAllMusic();  // nothing while music is off
    static void ResumeAllSounds();
    static void ResumeAll();
    static bool AnyMusicPlaying();

    // None when there is no such entry (any more).
    static Audio* GetMusicAudio(int id);
    static Audio* GetSoundAudio(int id);
    static Audio* GetAudio(int id);
    static Audio* GetMusicAudio(Engine::Ref<Engine::AudioClip> clip);
    static Audio* GetSoundAudio(Engine::Ref<Engine::AudioClip> clip);
    static Audio* GetAudio(Engine::Ref<Engine::AudioClip> clip);

    static int GetNativeAudioId();  // for sounds that others play: -100, -101, ...

protected:
    void OnFrame() override;
    void OnSceneLoaded(Engine::Scene& scene) override;
};

}  // namespace Halvexkit
