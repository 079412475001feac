#include "ui/VideoSystem.h"

#include <limits>
#include <utility>

#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"
#include "sounds/AudioSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

void VideoSystem::Start() {
    if (Engine::SceneObject* const video = Engine::FindRoot("Video"); video != nullptr && !m_VideoPlayer) {
        m_VideoPlayer = video->Get<Engine::VideoPlayer>();
        m_VideoSource = video->Get<Engine::AudioSource>();
        if (m_VideoPlayer) m_VideoPlayer->Sound = m_VideoSource;
        Engine::Persist(*video);
    }
    SystemBase::Start();
}

void VideoSystem::PlayVideo(std::string_view name, Engine::Listener<> finishCallBack) {
    m_FinishEvent = std::move(finishCallBack);
    const auto loaded = [this, request = ++m_Request](Engine::VideoClip* clip) { OnLoaded(request, clip); };
    AddressableUtility::LoadObject(name, Engine::BindClosure(*this, loaded));
}

void VideoSystem::OnLoaded(int request, Engine::VideoClip* clip) {
    const Engine::Held<Engine::VideoClip> held(clip);
    if (request != m_Request) return;  // another video has been requested meanwhile
    if (clip == nullptr || !m_VideoPlayer) {
        if (m_Playing) return CallbackAndClean();
        return std::exchange(m_FinishEvent, {})();
    }
    m_VideoPlayer->Stop();
    m_VideoPlayer->Clip = clip;
    m_Clip = held;
    m_EndTick = Engine::Time::Now() + clip->Length();
    if (!std::exchange(m_Playing, true)) {
        SystemController::AudioSystem->MuteMusic();
        SystemController::ViewSystem->Show(ViewFactory::ViewId::Video);
        MonoManager::Instance().RegisterUpdate(Engine::Bind<&VideoSystem::OnUpdate>(*this));
    }
    m_VideoPlayer->Play();
}

void VideoSystem::Pause() {
    if (m_VideoPlayer && m_VideoPlayer->Playing()) m_VideoPlayer->Pause();
}

void VideoSystem::UnPause() {
    if (m_VideoPlayer && m_VideoPlayer->Paused()) m_VideoPlayer->Play();
}

void VideoSystem::Skip() {
    if (m_Playing) CallbackAndClean();
}

void VideoSystem::OnUpdate() {
    if (Engine::Time::Now() >= m_EndTick) CallbackAndClean();
}

void VideoSystem::CallbackAndClean() {
    m_Playing = false;
    m_VideoPlayer->Stop();
    const int request = ++m_Request;  // cancels a video that is still loading
    std::exchange(m_FinishEvent, {})();
    if (m_Request != request) {  // the callback has requested the next video, which continues under the same screen
        m_Playing = true;
        m_EndTick = std::numeric_limits<float>::infinity();
        return;
    }
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&VideoSystem::OnUpdate>(*this));
    m_VideoPlayer->Clip = nullptr;
    SystemController::AudioSystem->UnMuteMusic();
    ViewSystem& views = *SystemController::ViewSystem;
    const ViewBase* const panel = views.NowPanel();
    // Another panel has been shown meanwhile.
    if (panel == nullptr || panel->ViewId != ViewFactory::ViewId::Video) return;
    const bool first = !panel->LastView;
    views.BackPrePanel();
    if (first) views.Hide(ViewFactory::ViewId::Video);
}

}  // namespace Ashvane
