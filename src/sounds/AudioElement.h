#pragma once

#include <memory>

#include "core/Fwd.h"
#include "engine/assets/Held.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Listener.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Plays one sound and goes back to its pool.
class AudioElement : public Engine::Component {
public:
    void Play(const Engine::Held<Engine::AudioClip>& clip, bool loop, float volume);  // keeps the clip until it's over
    void Stop();
    void Dispose();  // falls silent and goes back

    Engine::Listener<> PlayEndEvent;  // called once, when this sound is over or was stopped

private:
    Engine::Held<Engine::AudioClip> m_Clip;
    std::shared_ptr<Task> m_ListenEndTask;  // waits for the end of a sound that doesn't loop
};

}  // namespace Ashvane
