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
#include "engine/render/LiveList.h"

DESCRIBE(Ashvane::Engine::AudioSource, (), Clip, Loop, Mute, Volume, Pitch, SpatialBlend, MinDistance, MaxDistance);

namespace Ashvane::Engine {

void Audio::Step() {
    m_Voices.clear();
    if (!PerWorld<InputState>().Focused()) return;
    const std::vector<Camera*>& cameras = LiveList<Camera>::All();
    const auto eye = std::ranges::find(cameras, false, &Camera::Orthographic);
    const Transform* const ears = eye != cameras.end() ? &(*eye)->GetTransform() : nullptr;
    for (AudioSource* source : LiveList<AudioSource>::All()) {
        source->Advance(Time::UnscaledDelta());
        if (source->Playing()) m_Voices.push_back(source->Speak(ears));
    }
}

void AddAudioKinds() {
    Kinds<Component>::Add<AudioSource>("AudioSource");
    Kinds<Asset>::Add<AudioClip>("audio clip");
}

}  // namespace Ashvane::Engine
