/*
 * Plays one clip through an audio source and fades its volume. Play, Stop and SetVolume only set a
 * target through FadeTo; Update moves m_Volume towards it each frame and writes the product with
 * the channel's and the global factor to the source. The source can vanish with its emitter, so
 * the methods test m_Source before they use it.
 */
#include "kit/runtime/sound/Audio.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Maths.h"
#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"

namespace Halvexkit {

Audio::Audio(int id, const Start& start, Engine::Transform& managersTransform)
    : m_Id(id), m_Start(start), m_ManagersTransform(&managersTransform) {
    if (start.Clip) m_ClipLoad = Engine::PerWorld<Engine::AssetStore>().ShareAgain(*start.Clip);
    MakeSource();
    Play();
}

Audio::~Audio() {
    if (m_Source) Engine::Destroy(*m_Source);
}

void Audio::MakeSource() {
    Engine::Transform& transform = m_Start.Emitter ? *m_Start.Emitter : *m_ManagersTransform;
    Engine::AudioSource& source = transform.Object().Add<Engine::AudioSource>();
    source.Clip = m_Start.Clip;
    source.Loop = m_Start.Loop;
    // Silent until the first Update, which applies the fade and both factors.
    source.Volume = 0;
    // 0 makes the sound flat and 1 places it in space, so only a source on an emitter other than
    // the manager's transform depends on the listener's position.
    source.SpatialBlend = &transform == m_ManagersTransform.Get() ? 0 : 1;
    m_Source = &source;
}

Engine::Ref<Engine::AudioClip> Audio::Clip() const { return m_Source ? m_Source->Clip : m_Start.Clip; }

void Audio::Play(float volume) {
    // Makes a new source when the earlier one was destroyed with its emitter.
    if (!m_Source) MakeSource();
    m_Source->Play();
    m_Playing = true;
    m_Stopping = false;
    // Starts from the present volume, so a Play during the fade-out of Stop rises again without a
    // jump.
    FadeTo(volume, m_Volume);
}

void Audio::Stop() {
    // The source plays on until Update finds the volume at 0 and stops it.
    m_Stopping = true;
    m_TempFadeSeconds = -1;  // of an earlier `SetVolume`
    FadeTo(0, m_Volume);
}

void Audio::Pause() {
    if (m_Source) m_Source->Pause();
    m_Paused = true;
}

void Audio::UnPause() {
    if (m_Source) m_Source->Resume();
    m_Paused = false;
    m_Playing = m_Source && m_Source->Playing();  // `Update` would notice it only once the window has the focus
}

void Audio::SetVolume(float volume) {
    SetVolume(volume, volume > m_TargetVolume ? m_Start.FadeOutSeconds : m_Start.FadeInSeconds);
}

void Audio::SetVolume(float volume, float fadeSeconds) { SetVolume(volume, fadeSeconds, m_Volume); }

void Audio::SetVolume(float volume, float fadeSeconds, float startVolume) {
    m_TempFadeSeconds = fadeSeconds;
    FadeTo(std::clamp(volume, 0.0f, 1.0f), startVolume);
}

void Audio::FadeTo(float volume, float startVolume) {
    m_TargetVolume = volume;
    m_FadeStartVolume = startVolume;
    // Every change of the target restarts the fade's clock, also in the middle of another fade.
    m_FadePassed = 0;
}

void Audio::SetPitch(float pitch) {
    if (m_Source) m_Source->Pitch = pitch;
}

void Audio::Set3DMinDistance(float distance) {
    if (m_Source) m_Source->MinDistance = distance;
}

void Audio::Set3DMaxDistance(float distance) {
    if (m_Source) m_Source->MaxDistance = distance;
}

void Audio::Set3DDistances(float min, float max) {
    Set3DMinDistance(min);
    Set3DMaxDistance(max);
}

void Audio::Update(float channelVolume, float globalVolume) {
    if (!m_Source) {  // the source was destroyed with its emitter
        m_Playing = m_Paused = false;
        return;
    }
    m_Activated = true;
    Fade();
    m_Source->Volume = m_Volume * channelVolume * globalVolume;
    if (m_Volume == 0 && m_Stopping) {
        m_Source->Stop();
        m_Stopping = m_Playing = m_Paused = false;
    }
    // Without the focus, m_Playing keeps its last value, so a silent source isn't taken for a clip
    // that has ended.
    if (Engine::PerWorld<Engine::InputState>().Focused()) m_Playing = m_Source->Playing();  // the clip may have ended
}

void Audio::Fade() {
    if (m_Volume == m_TargetVolume) {
        m_TempFadeSeconds = -1;
        return;
    }
    // Unscaled time lets fades go on while the game time is slowed or stopped.
    m_FadePassed += Engine::Time::UnscaledDelta();
    const float own = m_Volume > m_TargetVolume ? m_Start.FadeOutSeconds : m_Start.FadeInSeconds;
    const float seconds = m_TempFadeSeconds >= 0 ? m_TempFadeSeconds : own;
    // A fade from 1 to 0 in 2 s is at 0.75 after 0.5 s. With a length of 0 the comparison fails,
    // so the target is reached at once and nothing is divided by zero. The end assigns the target
    // itself, which makes the exact comparisons here and in Update work.
    m_Volume = m_FadePassed < seconds ? Engine::Lerp(m_FadeStartVolume, m_TargetVolume, m_FadePassed / seconds)
                                      : m_TargetVolume;
}

}  // namespace Halvexkit
