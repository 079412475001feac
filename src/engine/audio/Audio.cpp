/*
 * Collects once a frame what should be heard. Step advances the live sources, asks those that
 * still play for a Voice and keeps the list for the device; sources that begin the same clip
 * together are merged into one voice.
 */
#include "engine/audio/Audio.h"

#include <algorithm>

#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/LiveList.h"

DESCRIBE(Ashvane::Engine::AudioSource, (), Clip, Loop, Mute, Volume, Pitch, SpatialBlend, MinDistance, MaxDistance);

namespace Ashvane::Engine {

void Audio::Step() {
    m_Voices.clear();
    m_Begun.clear();
    // Without focus the list stays empty and no source advances, so the sounds later go on from
    // where they were.
    if (!PerWorld<InputState>().Focused()) return;
    const std::vector<Camera*>& cameras = LiveList<Camera>::All();
    // The first camera with perspective serves as the ears; without one, sounds aren't placed in
    // space.
    const auto eye = std::ranges::find(cameras, false, &Camera::Orthographic);
    const Transform* const ears = eye != cameras.end() ? &(*eye)->GetTransform() : nullptr;
    for (AudioSource* source : LiveList<AudioSource>::All()) {
        // Read before Advance, which clears the flag.
        const bool begins = source->m_Fresh;
        source->Advance(Time::UnscaledDelta());
        if (!source->Playing()) continue;
        const Voice voice = source->Speak(ears);
        if (begins) source->m_IsEcho = JoinsOneThatBegins(voice);
        if (source->m_IsEcho) continue;
        if (begins) m_Begun.push_back(m_Voices.size());
        m_Voices.push_back(voice);
    }
}

// Several sources that begin the same clip in the same frame would only be louder, so they share one voice.
bool Audio::JoinsOneThatBegins(const Voice& voice) {
    for (const std::size_t begun : m_Begun) {
        Voice& other = m_Voices[begun];
        if (other.Clip != voice.Clip) continue;
        // Gains of 0.3 and 0.8 give 0.8, not 1.1. The pan of the first source stays.
        other.Gain = std::max(other.Gain, voice.Gain);
        return true;
    }
    return false;
}

void AddAudioKinds() {
    Kinds<Component>::Add<AudioSource>("AudioSource");
    Kinds<Asset>::Add<AudioClip>("audio clip");
}

}  // namespace Ashvane::Engine
