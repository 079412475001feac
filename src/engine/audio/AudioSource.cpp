/*
 * Keeps the playing position of a source in game code, apart from the device. Play resets the
 * state, Advance moves the position and changes to the next part, and Speak describes the moment
 * as a Voice.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/LiveList.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

void AudioSource::OnEnable() { LiveList<AudioSource>::Enter(*this); }

void AudioSource::OnDisable() {
    LiveList<AudioSource>::Leave(*this);
    Stop();
}

void AudioSource::Play() {
    // Playing compares Clip with this, so assigning another clip silences the source until Play is
    // called.
    m_Begun = Clip;
    m_Plays = Clip && ActiveAndEnabled();
    m_Paused = false;
    m_Fresh = true;
    m_IsEcho = false;
    m_At = 0;
    m_Take++;
    m_Parts.clear();
    m_Part = 0;
}

void AudioSource::PlayInTurn(std::deque<Held<AudioClip>> parts, bool loopsLast) {
    Clip = parts.empty() ? nullptr : parts.front().Get();
    Loop = loopsLast && parts.size() == 1;
    // Play clears the parts, so they are stored only afterwards.
    Play();
    m_Parts = std::move(parts);
    m_LoopsLast = loopsLast;
}

void AudioSource::Pause() { m_Paused = m_Plays; }
void AudioSource::Resume() { m_Paused = false; }
void AudioSource::Stop() {
    m_Plays = m_Paused = false;
    m_Parts.clear();
}

void AudioSource::Advance(float seconds) {
    // The first call after Play only clears m_Fresh, so that the sound begins at 0.
    if (!Playing() || std::exchange(m_Fresh, false)) return;
    m_At += double(seconds) * std::max(Pitch, 0.0f);
    // The rest of the time carries over: at 2.1 s in a part of 2 s, the next one starts at 0.1 s.
    // Clip and m_Begun change together to keep Playing true.
    for (; m_Parts.size() > 1 && m_At >= Clip->Length(); m_Part++) {
        m_At -= Clip->Length();
        m_Parts.pop_front();
        Clip = m_Begun = m_Parts.front().Get();
        Loop = m_LoopsLast && m_Parts.size() == 1;
    }
    const double length = Clip->Length();
    if (m_At < length) return;
    // A clip without length can't loop, as fmod by 0 gives no number. With 4 s, position 9 becomes
    // 1.
    m_Plays = Loop && length > 0;
    if (m_Plays) m_At = std::fmod(m_At, length);
}

Voice AudioSource::Speak(const Transform* ears) const {
    const AudioClip* const next = m_Parts.size() > 1 ? m_Parts[1].Get() : nullptr;
    Voice voice{.Source = InstanceId(),
                .Take = m_Take,
                .Clip = Clip.Get(),
                .At = float(m_At),
                .Gain = Mute ? 0 : Clamp01(Volume) * Clip->Level(),
                .Pitch = Pitch,
                .Loop = Loop,
                .Next = next,
                .Part = m_Part};
    if (ears == nullptr || SpatialBlend <= 0) return voice;
    // Turned into the listener's own axes, so that x tells left from right.
    const Vector3 way = Inverse(ears->Rotation()) * (GetTransform().Position() - ears->Position());
    const float distance = std::clamp(Length(way), MinDistance, std::max(MinDistance, MaxDistance));
    // With MinDistance 2, distance 8 and a blend of 0.5, the factor is halfway between 1 and 0.25:
    // 0.625.
    voice.Gain *= Lerp(1, distance > 0 ? MinDistance / distance : 1, SpatialBlend);
    voice.Pan = Normalize(way).x * Clamp01(SpatialBlend);
    return voice;
}

}  // namespace Ashvane::Engine
