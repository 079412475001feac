#pragma once

#include <concepts>
#include <map>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "kit/runtime/Fwd.h"
#include "kit/runtime/sound/Audio.h"

namespace Halvexkit {

// Plays the kit's music and sound effects, each on a channel of its own. Its settings aren't saved. Main thread only.
//
// A clip's volume is multiplied with those of its channel and of the manager. Ids count from 0, and no two
// clips have the same, even on different channels.
class AudioManager : public Engine::Component {
public:
    static AudioManager& Instance();

    static float GlobalVolume();
    static void SetGlobalVolume(float volume);
    static float GlobalMusicVolume();
    static void SetGlobalMusicVolume(float volume);
    static float GlobalSoundsVolume();
    static void SetGlobalSoundsVolume(float volume);

    static bool MusicClose();  // true: music is paused, and new music begins paused
    static void SetMusicClose(bool close);
    static bool SoundClose();  // true: sounds stop, and no new one begins
    static void SetSoundClose(bool close);

    // True: a clip that is already playing isn't started a second time. False at first.
    static void SetIgnoreDuplicateMusic(bool ignore);
    static void SetIgnoreDuplicateSounds(bool ignore);
    static bool IgnoreDuplicateMusic();
    static bool IgnoreDuplicateSounds();

    // Fades out the current music, in `currentMusicFadeOutSeconds` if that is above 0, and fades in the new clip.
    static int PlayMusic(Engine::Ref<Engine::AudioClip> clip, float volume = 1, bool loop = false, bool persist = false,
                         float fadeInSeconds = 1, float fadeOutSeconds = 1, float currentMusicFadeOutSeconds = -1,
                         Engine::Transform* sourceTransform = nullptr);

    static int PlaySound(Engine::Ref<Engine::AudioClip> clip, float volume = 1, bool loop = false,
                         Engine::Transform* sourceTransform = nullptr, float pitch = 1);
    // Takes no numbers as `loop`: they are volumes, also whole ones.
    static int PlaySound(Engine::Ref<Engine::AudioClip> clip, std::same_as<bool> auto loop, float pitch = 1) {
        return PlaySound(clip, 1, loop, nullptr, pitch);
    }
    static int PlaySound(const std::string& soundName);  // a clip of the built-in resources

    static void StopAllMusic(float fadeOutSeconds = -1);  // above 0: replaces each clip's own fade-out time
    static void StopAllSounds();
    static void StopAll(float fadeOutSeconds = -1);
    static void StopSoundById(int soundId);
    static void PauseAllMusic();
    static void PauseAllSounds();
    static void PauseAll();
    static void ResumeAllMusic();  // does nothing while `MusicClose` is true
    static void ResumeAllSounds();
    static void ResumeAll();
    static bool AnyMusicPlaying();

    // nullptr when the clip has ended, or was never started.
    static Audio* GetMusicAudio(int id);
    static Audio* GetSoundAudio(int id);
    static Audio* GetAudio(int id);
    static Audio* GetMusicAudio(Engine::Ref<Engine::AudioClip> clip);
    static Audio* GetSoundAudio(Engine::Ref<Engine::AudioClip> clip);
    static Audio* GetAudio(Engine::Ref<Engine::AudioClip> clip);

    static int GetNativeAudioId();  // new ids for sounds that other code plays: -100, -101, ...

protected:
    void OnFrame() override;
    void OnSceneLoaded(Engine::Scene& scene) override;
};

}  // namespace Halvexkit
