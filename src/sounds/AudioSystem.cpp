#include "sounds/AudioSystem.h"

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableComponentPool.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Objects.h"
#include "sounds/AudioElement.h"

namespace Ashvane {

void AudioSystem::Start() {
    if (const Engine::SceneObject* const music = Parent().Object().Child("Music")) {
        m_Music = music->Get<Engine::AudioSource>();
    }
    SystemBase::Start();
}

Engine::Transform& AudioSystem::Parent() {
    if (!m_AudioParent) {
        Engine::SceneObject* const found = Engine::FindRoot("AudioParent");
        Engine::SceneObject& parent = found != nullptr ? *found : Engine::CreateObject("AudioParent");
        Engine::Persist(parent);
        m_AudioParent = &parent.GetTransform();
    }
    return *m_AudioParent;
}

void AudioSystem::Play2DSound(const std::string& audioAddress, Engine::Listener<AudioElement&> callback, bool loop,
                              float volume) {
    if (audioAddress.empty()) return;
    using Clip = Engine::Held<Engine::AudioClip>;
    const auto play = [=](AudioElement* element, const Clip& clip) {
        const Engine::Lease<AudioElement> run = element;
        if (!callback.Gone()) callback(*element);
        if (callback.Gone() || !run) {  // no receiver could stop the sound any more, or the callback has stopped it
            AddressableComponentPool<AudioElement>::Release(run.Get());
        } else {
            element->Play(clip, loop, volume);
        }
    };
    const auto arrived = [this, play](Engine::AudioClip* loaded) {
        if (loaded == nullptr) return;
        const auto onElement = [play, clip = Clip(loaded)](AudioElement* element) { play(element, clip); };
        AddressableComponentPool<AudioElement>::GetGameObject(AddressDefine::Sound, Parent(),
                                                              Engine::BindClosure(*this, onElement));
    };
    AddressableUtility::LoadObject(audioAddress, Engine::BindClosure(*this, arrived));
}

}  // namespace Ashvane
