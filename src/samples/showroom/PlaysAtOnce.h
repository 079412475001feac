#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// Starts its object's sound with the scene.
class PlaysAtOnce : public Engine::Component {
protected:
    void OnStart() override { Object().Get<Engine::AudioSource>()->Play(); }
};

}  // namespace Ashvane
