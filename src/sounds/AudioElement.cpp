/*
 * Plays one clip on the audio source of its own object and hands itself back to the pool. A sound
 * without a loop gets a task that calls Dispose when the source falls silent. A looping one lasts
 * until Stop or Dispose is called.
 */
#include "sounds/AudioElement.h"

#include "core/assets/AddressableComponentPool.h"
#include "core/time/Task.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Kinds.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, AudioElement);

void AudioElement::Play(const Engine::Held<Engine::AudioClip>& clip, bool loop, float volume) {
    auto& source = *Object().Get<Engine::AudioSource>();
    source.Clip = clip.Get();
    m_Clip = clip;
    source.Volume = volume;
    source.Loop = loop;
    source.Play();
    if (loop) return;
    const auto listen = [](Engine::Lease<AudioElement> run) -> Engine::Routine {
        do co_yield Engine::Wait::Frame();
        while (run && run->Object().Get<Engine::AudioSource>()->Playing());
        if (run) run->Dispose();
    };
    m_ListenEndTask = Task::Create(listen(this));
}

void AudioElement::Stop() {
    Object().Get<Engine::AudioSource>()->Stop();
    Dispose();
}

void AudioElement::Dispose() {
    Object().Get<Engine::AudioSource>()->Clip = nullptr;
    m_Clip = {};
    // Emptied before the call, so the next sound played on this pooled element doesn't inherit the
    // listener.
    std::exchange(PlayEndEvent, {})();
    if (m_ListenEndTask != nullptr) std::exchange(m_ListenEndTask, nullptr)->Interrupt();
    AddressableComponentPool<AudioElement>::Release(this);
}

}  // namespace Ashvane
