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
    m_Begun = Clip;
    m_Plays = Clip && ActiveAndEnabled();
    m_Paused = false;
    m_Fresh = true;
    m_IsEcho = false;
    m_At = 0;
    m_Take++;
}

void AudioSource::Pause() { m_Paused = m_Plays; }
void AudioSource::Resume() { m_Paused = false; }
void AudioSource::Stop() { m_Plays = m_Paused = false; }

void AudioSource::Advance(float seconds) {
    if (!Playing() || std::exchange(m_Fresh, false)) return;
    m_At += double(seconds) * std::max(Pitch, 0.0f);
    const double length = Clip->Length();
    if (m_At < length) return;
    m_Plays = Loop && length > 0;
    if (m_Plays) m_At = std::fmod(m_At, length);
}

Voice AudioSource::Speak(const Transform* ears) const {
    Voice voice{InstanceId(), m_Take, Clip.Get(), float(m_At), Mute ? 0 : Clamp01(Volume) * Clip->Level(),
                Pitch,        0,      Loop};
    if (ears == nullptr || SpatialBlend <= 0) return voice;
    const Vector3 way = Inverse(ears->Rotation()) * (GetTransform().Position() - ears->Position());
    const float distance = std::clamp(Length(way), MinDistance, std::max(MinDistance, MaxDistance));
    voice.Gain *= Lerp(1, distance > 0 ? MinDistance / distance : 1, SpatialBlend);
    voice.Pan = Normalize(way).x * Clamp01(SpatialBlend);
    return voice;
}

}  // namespace Ashvane::Engine
