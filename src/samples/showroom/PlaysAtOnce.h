#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/video/VideoPlayer.h"

namespace Ashvane {

// Plays its object's video or sound from the start of the scene.
class PlaysAtOnce : public Engine::Component {
protected:
    void OnStart() override {
        if (auto* const film = Object().Get<Engine::VideoPlayer>()) return film->Play();
        Object().Get<Engine::AudioSource>()->Play();
    }
};

}  // namespace Ashvane
