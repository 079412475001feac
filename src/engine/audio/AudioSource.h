#pragma once

#include <deque>

#include "engine/assets/Held.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDevice.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Plays one clip at a time, in real time. Changes to the fields take effect while it plays.
class AudioSource : public Component {
public:
    OptionalRef<AudioClip> Clip;
    bool Loop = false, Mute = false;
    float Volume = 1, Pitch = 1;
    float SpatialBlend = 0;  // 1: the volume depends on the distance; 0: it is the same everywhere
    // Full volume up to MinDistance, then inversely proportional to the distance, constant from MaxDistance on.
    float MinDistance = 1, MaxDistance = 500;

    void Play();  // from the start
    // Plays these clips one after the other without a gap; the last one may loop. Keeps them loaded until they end.
    void PlayInTurn(std::deque<Held<AudioClip>> parts, bool loopsLast);
    void Pause();
    void Resume();
    void Stop();
    bool Playing() const { return m_Plays && !m_Paused && Clip == m_Begun && Clip; }

protected:
    void OnEnable() final;
    void OnDisable() final;

private:
    friend class Audio;

    void Advance(float seconds);
    Voice Speak(const Transform* ears) const;

    Ref<AudioClip> m_Begun;
    std::deque<Held<AudioClip>> m_Parts;  // of `PlayInTurn`, from the current one on
    int m_Part = 0;                       // number of parts that have ended
    bool m_LoopsLast = false;
    bool m_Plays = false, m_Paused = false;
    bool m_Fresh = false;   // Play was called in this frame, so no time has passed
    bool m_IsEcho = false;  // another source began the same clip in the same frame: only one of them is heard
    double m_At = 0;        // position in the clip, in seconds
    unsigned m_Take = 0;
};

}  // namespace Ashvane::Engine
