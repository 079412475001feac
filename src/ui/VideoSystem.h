#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/base/Listener.h"
#include "engine/video/VideoPlayer.h"

namespace Ashvane {

// Plays one video at a time on the whole screen, below a screen with the skip button. Music is muted meanwhile, and the
// previous panel returns at the end.
class VideoSystem : public SystemBase {
public:
    // `finishCallBack` is called at the end, and also when the video is skipped or can't be loaded.
    void PlayVideo(std::string_view name, Engine::Listener<> finishCallBack = {});
    void Pause();  // the end isn't postponed: a paused video ends when it would have ended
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
    Engine::Held<Engine::VideoClip> m_Clip;  // kept until the next video
    Engine::Listener<> m_FinishEvent;
    int m_Request = 0;    // number of the latest request
    float m_EndTick = 0;  // game time of the video's end
    bool m_Playing = false;
};

}  // namespace Ashvane
