#pragma once

#include <memory>

#include "core/Fwd.h"
#include "engine/assets/Held.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Listener.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Plays one sound, then returns to its pool.
class AudioElement : public Engine::Component {
public:
    // Keeps the clip loaded until the sound ends.
    void Play(const Engine::Held<Engine::AudioClip>& clip, bool loop, float volume);
    void Stop();
    void Dispose();  // ends the sound and returns to the pool

    Engine::Listener<> PlayEndEvent;  // called once, when this sound has ended or was stopped

private:
    Engine::Held<Engine::AudioClip> m_Clip;
    std::shared_ptr<Task> m_ListenEndTask;  // waits for the end of a sound without a loop
};

}  // namespace Ashvane
