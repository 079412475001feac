#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"
#include "kit/runtime/Fwd.h"

namespace Ashvane::Engine {

class AudioSource;

}  // namespace Ashvane::Engine

namespace Halvexkit {

// One clip that AudioManager plays, on a source of its own. Its volume moves to the wanted one in its fade time; fades
// run in real time.
class Audio {
public:
    enum class AudioType { Music, Sound };

    struct Start {
        AudioType Type = AudioType::Sound;
        Engine::Ref<Engine::AudioClip> Clip;
        bool Loop = false;
        bool Persist = false;  // music that goes on in the next scene
        float Volume = 1;
        float FadeInSeconds = 0, FadeOutSeconds = 0;
        Engine::Ref<Engine::Transform> Emitter;  // where it sounds from; none: everywhere
    };
    Audio(int id, const Start& start, Engine::Transform& managersTransform);
    ~Audio();  // ends the source
    Audio(const Audio&) = delete;
    Audio& operator=(const Audio&) = delete;

    int AudioID() const { return m_Id; }
    AudioType Type() const { return m_Start.Type; }
    bool Persist() const { return m_Start.Persist; }
    bool Playing() const { return m_Playing; }
    bool Paused() const { return m_Paused; }
    bool Activated() const { return m_Activated; }  // has had its first step
    float Volume() const { return m_Volume; }       // of this entry, before those of its channel and of everything
    Engine::Ref<Engine::AudioClip> Clip() const;

    void Play() { Play(m_Start.Volume); }
    void Play(float volume);
    void Stop();  // fades out first
    void Pause();
    void UnPause();
    void Resume() { UnPause(); }
    void SetFadeOutSeconds(float seconds) { m_Start.FadeOutSeconds = seconds; }

    // The first one takes the entry's fade-out time on the way up and its fade-in time on the way down.
    void SetVolume(float volume);
    void SetVolume(float volume, float fadeSeconds);
    void SetVolume(float volume, float fadeSeconds, float startVolume);

    void SetPitch(float pitch);
    void Set3DMinDistance(float distance);
    void Set3DMaxDistance(float distance);
    void Set3DDistances(float min, float max);

    void Update(float channelVolume, float globalVolume);  // once a frame

private:
    void MakeSource();
    void FadeTo(float volume, float startVolume);
    void Fade();

    int m_Id;
    Start m_Start;
    Engine::Ref<Engine::Transform> m_ManagersTransform;
    Engine::Ref<Engine::AudioSource> m_Source;
    float m_Volume = 0, m_TargetVolume = 0, m_FadeStartVolume = 0;
    float m_TempFadeSeconds = -1;  // for one fade; below 0: none
    float m_FadePassed = 0;        // seconds
    bool m_Playing = false, m_Paused = false, m_Stopping = false, m_Activated = false;
};

}  // namespace Halvexkit
