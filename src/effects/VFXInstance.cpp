/*
 * Runs an effect from its appearance to its end. Waking collects the particle systems and trails
 * once, enabling restarts the clock and the sounds, and each frame adds to the clock until the
 * effect is passed to `VFXSystem` for release. `BeginDestroy` starts the fade, and disabling
 * raises `OnEnd`, which also stops the looping sounds. Enabling resets what the last run changed,
 * so an instance can appear again.
 */
#include "effects/VFXInstance.h"

#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "core/time/Timer.h"
#include "effects/VFXSystem.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Trail.h"
#include "engine/scene/SceneObject.h"
#include "sounds/AudioElement.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::VFXInstance::AudioInfo, (), Delay, Audio, Volume, Loop, LoopInterval);
DESCRIBE(Ashvane::VFXInstance, (), LifeTime, DestroyTime, UseAnimator, ActiveAudios, DestroyAudios);

namespace Ashvane {

CONTENT_KIND(Engine::Component, VFXInstance);

namespace {

constexpr int Disappear = Engine::NameHash("Disappear");

// Takes the address by value, since the coroutine outlives the call that created it. It never ends
// by itself and has to be interrupted.
Engine::Routine PlayAgainAndAgain(std::string audio, float volume, float interval) {
    while (true) {
        SystemController::AudioSystem->Play2DSound(audio, {}, false, volume);
        co_yield TimeDefine::GetSeconds(interval);
    }
}

}  // namespace

void VFXInstance::OnWake() {
    for (auto* const particles : Object().Below<Engine::ParticleSystem>(true)) {
        m_Layers.push_back({particles, particles->Emission});
    }
    m_Trails = Object().Below<Engine::Trail>(true);
}

void VFXInstance::OnEnable() {
    m_Timer = 0;
    m_Fading = false;
    // An earlier fade may have switched the emission off, and the effect would reappear without
    // particles.
    for (const Layer& layer : m_Layers) layer.Particles->Emission = layer.Emission;
    PlayAudio(ActiveAudios);
}

void VFXInstance::OnFrame() {
    // The lifetime is tested first, because `IsEnd` is true from the start for 0 or less. The test
    // of `IsEnd` before the clock advances makes the release happen once: with a lifetime of 2,
    // the frame that goes from 1.99 to 2.01 releases, and later frames return here.
    if (LifeTime <= 0 || DontAutoRelease || IsEnd()) return;
    m_Timer += Engine::Time::Delta();
    if (IsEnd()) SystemController::VFXSystem->Release(this);
}

void VFXInstance::OnDisable() {
    // A trigger that the animator hasn't used yet would start the fade at the next appearance.
    if (auto* const animator = Object().Get<Engine::Animator>()) animator->ResetTrigger(Disappear);
    for (Engine::Trail* trail : m_Trails) trail->Clear();
    OnEnd.Invoke();
    // The handlers belong to this appearance. Without clearing, the next end would call them
    // again, along with those that `OnEnable` adds.
    OnEnd.Clear();
}

void VFXInstance::BeginDestroy() {
    m_Fading = true;
    // Without an animator on the object, the fade falls back to stopping the particles, even if
    // `UseAnimator` is set.
    auto* const animator = UseAnimator ? Object().Get<Engine::Animator>() : nullptr;
    if (animator != nullptr) {
        animator->SetTrigger(Disappear);
    } else {
        for (const Layer& layer : m_Layers) layer.Particles->Emission = false;
    }
    PlayAudio(DestroyAudios);
}

void VFXInstance::PlayAudio(const std::vector<AudioInfo>& audioInfos) {
    for (const AudioInfo& info : audioInfos) info.Play(*this);
}

void VFXInstance::AudioInfo::Play(VFXInstance& vfx) const {
    if (Delay <= 0) return PlayNow(&vfx);
    // The effect may be gone when the timer fires, so the closure keeps a copy of the settings and
    // a lease instead of plain pointers.
    const Engine::Lease<VFXInstance> lease = &vfx;
    Timer::DelayAction(Delay, [info = *this, lease] { info.PlayNow(lease.Get()); });
}

void VFXInstance::AudioInfo::PlayNow(VFXInstance* vfx) const {
    AudioSystem& sounds = *SystemController::AudioSystem;
    // Comes before the test for nullptr, so a delayed single sound is played even if its effect
    // has ended.
    if (!Loop) return sounds.Play2DSound(Audio, {}, false, Volume);
    if (vfx == nullptr) return;
    if (LoopInterval > 0) {
        const auto repeats = Task::Create(PlayAgainAndAgain(Audio, Volume, LoopInterval));
        vfx->OnEnd += Engine::BindClosure(*vfx, [repeats] { repeats->Interrupt(); });
    } else {
        // The sound element is only known inside the callback, so its stop is tied to `OnEnd`
        // there.
        const auto endsWithIt = [vfx](AudioElement& sound) { vfx->OnEnd += Engine::Bind<&AudioElement::Stop>(sound); };
        sounds.Play2DSound(Audio, Engine::BindClosure(*vfx, endsWithIt), true, Volume);
    }
}

}  // namespace Ashvane
