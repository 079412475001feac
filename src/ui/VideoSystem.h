#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/base/Listener.h"
#include "engine/video/VideoPlayer.h"

namespace Ashvane {

// Plays one film at a time over the whole screen, under its own screen with the button that skips it. Music is silent
// meanwhile, and the panel from before comes back.
class VideoSystem : public SystemBase {
public:
    // The callback comes at the end, also when the film is skipped or can't be loaded.
    void PlayVideo(std::string_view name, Engine::Listener<> finishCallBack = {});
    void Pause();  // it ends at its time all the same
    void UnPause();
    void Skip();

protected:
    void Start() override;

private:
    void OnLoaded(int request, Engine::VideoClip* clip);
    void OnUpdate();
    void CallbackAndClean();

    Engine::Ref<Engine::VideoPlayer> m_VideoPlayer;  // part of the first scene
    Engine::Ref<Engine::AudioSource> m_VideoSource;
    Engine::Held<Engine::VideoClip> m_Clip;  // kept until the next one
    Engine::Listener<> m_FinishEvent;
    int m_Request = 0;    // the latest film that was asked for
    float m_EndTick = 0;  // game time at which the film counts as seen
    bool m_Playing = false;
};

}  // namespace Ashvane
