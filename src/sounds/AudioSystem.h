#pragma once

#include <string>

#include "core/systems/SystemBase.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Listener.h"
#include "engine/scene/Transform.h"
#include "sounds/Fwd.h"

namespace Ashvane {

// Plays sounds by address.
class AudioSystem : public SystemBase {
public:
    // Once its clip is loaded. The callback gets the playing element before it starts, and can stop a loop with it.
    // Nothing is played for a callback whose receiver is gone by then.
    void Play2DSound(const std::string& audioAddress, Engine::Listener<AudioElement&> callback = {}, bool loop = false,
                     float volume = 1);
    void StopMusic() {}

protected:
    void Start() override;

private:
    Engine::Transform& Parent();

    Engine::Ref<Engine::Transform> m_AudioParent;  // above all sounds
};

}  // namespace Ashvane
