#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"
#include "kit/runtime/Fwd.h"

namespace Ashvane::Engine {

class AudioSource;

}  // namespace Ashvane::Engine

namespace Halvexkit {

// A clip that AudioManager plays, with an audio source of its own. Changes of the volume fade in real time.
class Audio {
public:
    enum class AudioType { Music, Sound };

    struct Start {
        AudioType Type = AudioType::Sound;
        Engine::Ref<Engine::AudioClip> Clip;
        bool Loop = false;
        bool Persist = false;  // the music continues in the next scene
        float Volume = 1;
        float FadeInSeconds = 0, FadeOutSeconds = 0;
        Engine::Ref<Engine::Transform> Emitter;  // the place of the sound; none: the same volume everywhere
    };
    Audio(int id, const Start& start, Engine::Transform& managersTransform);
    ~Audio();  // destroys the source
    Audio(const Audio&) = delete;
    Audio& operator=(const Audio&) = delete;

    int AudioID() const { return m_Id; }
    AudioType Type() const { return m_Start.Type; }
    bool Persist() const { return m_Start.Persist; }
    bool Playing() const { return m_Playing; }
    bool Paused() const { return m_Paused; }
    bool Stopping() const { return m_Stopping; }    // fades out
    bool Activated() const { return m_Activated; }  // `Update` has been called
    float Volume() const { return m_Volume; }       // without the factors of the channel and of `GlobalVolume`
    Engine::Ref<Engine::AudioClip> Clip() const;

    void Play() { Play(m_Start.Volume); }
    void Play(float volume);
    void Stop();  // fades out first
    void Pause();
    void UnPause();
    void Resume() { UnPause(); }
    void SetFadeOutSeconds(float seconds) { m_Start.FadeOutSeconds = seconds; }

    // Without `fadeSeconds`, a rising volume takes the fade-out time, and a falling one the fade-in time.
    void SetVolume(float volume);
    void SetVolume(float volume, float fadeSeconds);
    void SetVolume(float volume, float fadeSeconds, float startVolume);

    void SetPitch(float pitch);
    void Set3DMinDistance(float distance);
    void Set3DMaxDistance(float distance);
    void Set3DDistances(float min, float max);

    void Update(float channelVolume, float globalVolume);  // called once per frame

private:
    void MakeSource();
    void FadeTo(float volume, float startVolume);
    void Fade();

    int m_Id;
    Start m_Start;
    std::shared_ptr<const void> m_ClipLoad;  // keeps a clip loaded that its loader releases meanwhile
    Engine::Ref<Engine::Transform> m_ManagersTransform;
    Engine::Ref<Engine::AudioSource> m_Source;
    float m_Volume = 0, m_TargetVolume = 0, m_FadeStartVolume = 0;
    float m_TempFadeSeconds = -1;  // replaces the fade times for one fade; below 0: not set
    float m_FadePassed = 0;        // seconds
    bool m_Playing = false, m_Paused = false, m_Stopping = false, m_Activated = false;
};

}  // namespace Halvexkit
