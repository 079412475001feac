#include "sounds/AudioSystem.h"

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableComponentPool.h"
#include "core/time/Task.h"
#include "engine/audio/AudioSource.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"
#include "sounds/AudioElement.h"

namespace Ashvane {

namespace {

constexpr std::string_view EffectsLabel = "SoundEffect";
constexpr int ReadyElements = 16;  // a busy fight plays about as many sounds together

// Hits that come often have several recordings. All sounds of one frame use the same one, so that they still count as
// one sound. No random number is drawn: what is heard doesn't change a run.
Engine::Held<Engine::AudioClip> AnyTake(const Engine::Held<Engine::AudioClip>& clip) {
    const auto& others = clip->OtherTakes();
    const std::size_t scattered = std::size_t(Engine::Time::FrameCount()) * 2654435761U >> 16;
    const std::size_t take = scattered % (others.size() + 1);
    return take == 0 || !others[take - 1] ? clip : Engine::Held<Engine::AudioClip>::Now(others[take - 1]->Address);
}

}  // namespace

void AudioSystem::Start() {
    if (const Engine::SceneObject* const music = Parent().Object().Child("Music")) {
        m_Music = music->Get<Engine::AudioSource>();
    }
    if (Engine::PerWorld<Engine::AssetStore>().IsWatched) Task::Create(LoadEffects());
    // In advance, and below a parent that outlives the scenes, which the pool's `AddCapacity` doesn't give them.
    for (int i = 0; i < ReadyElements; i++) {
        AddressableComponentPool<AudioElement>::GetGameObject(
            AddressDefine::Sound, Parent(), Engine::Bind<&AddressableComponentPool<AudioElement>::Release>());
    }
    SystemBase::Start();
}

// One clip a frame, so that no frame is late. Without a player nobody hears when a sound begins.
Engine::Routine AudioSystem::LoadEffects() {
    for (const std::string& address : Engine::PerWorld<Engine::AssetStore>().Labelled(EffectsLabel)) {
        m_Effects.push_back(Clip::Now(address));
        co_yield Engine::Wait::Frame();
    }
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
    if (Engine::PerWorld<Engine::AssetStore>().IsInMemory(audioAddress)) {
        return PlayOnElement(Clip::Now(audioAddress), callback, loop, volume);
    }
    const auto arrived = [=, this](Engine::AudioClip* loaded) { PlayOnElement(Clip(loaded), callback, loop, volume); };
    AddressableUtility::LoadObject(audioAddress, Engine::BindClosure(*this, arrived));
}

void AudioSystem::PlayOnElement(const Clip& clip, const Engine::Listener<AudioElement&>& callback, bool loop,
                                float volume) {
    if (!clip) return;
    const auto play = [=, take = AnyTake(clip)](AudioElement* element) {
        const Engine::Lease<AudioElement> run = element;
        if (!callback.Gone()) callback(*element);
        if (callback.Gone() || !run) {  // no receiver could stop the sound any more, or the callback has stopped it
            AddressableComponentPool<AudioElement>::Release(run.Get());
        } else {
            element->Play(take, loop, volume);
        }
    };
    AddressableComponentPool<AudioElement>::GetGameObject(AddressDefine::Sound, Parent(),
                                                          Engine::BindClosure(*this, play));
}

}  // namespace Ashvane
