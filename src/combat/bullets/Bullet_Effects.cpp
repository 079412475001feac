// The effects and sounds of a bullet.

#include "combat/bullets/Bullet.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "sounds/AudioElement.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

void Bullet::StartDueEffects(float before) {
    const BulletDescriptor& descriptor = Descriptor();
    const auto isDue = [&](float delay) { return before < delay && delay <= m_Timer; };
    for (const auto& effect : descriptor.VFXs) {
        if (isDue(effect.DelayTime)) Engine::Detach(ShowEffect(this, effect));
    }
    for (const auto& sound : descriptor.Audios) {
        if (isDue(sound.DelayTime)) PlaySound(sound);
    }
}

// The effect may arrive after the bullet has ended, and even when its object is used for another bullet. It then
// appears where it was due, unless it should have ended with the bullet.
Engine::Pending<> Bullet::ShowEffect(Engine::Lease<Bullet> bullet, BulletDescriptor::VFXDescriptor effect) {
    VFXSystem& effects = *SystemController::VFXSystem;
    const Engine::Vector3 position = bullet->Position();
    const Engine::Quaternion rotation = bullet->GetTransform().Rotation();
    VFXInstance* const instance = co_await effects.GetInstance(effect.VFX, false);
    if (!bullet && effect.DestroyTogether) {
        effects.Release(instance);
        co_return;
    }
    instance->DontAutoRelease = effect.DestroyTogether;
    Engine::Transform& transform = instance->GetTransform();
    transform.SetPose(bullet ? bullet->Position() : position, bullet ? bullet->GetTransform().Rotation() : rotation);
    transform.SetLocalScale({1, 1, 1});
    if (bullet) {
        TransformFollowerExtension::Follow(&transform, &bullet->GetTransform(), {.UpdateMode = effect.FollowMode});
        std::erase(bullet->m_VFXs, nullptr);
        bullet->m_VFXs.push_back(instance);
    }
    instance->Object().SetActive(true);
}

void Bullet::PlaySound(const BulletDescriptor::AudioDescriptor& sound) {
    Engine::Listener<AudioElement&> onPlay;
    if (sound.Loop) {
        onPlay = Engine::BindClosure(
            *this, [this](AudioElement& element) { OnDestroyListener += Engine::Bind<&AudioElement::Stop>(element); });
    }
    SystemController::AudioSystem->Play2DSound(sound.Audio, onPlay, sound.Loop, sound.Volume);
}

void Bullet::EndEffects(bool atOnce) {
    for (const Engine::Lease<VFXInstance>& effect : m_VFXs) {
        if (!effect) continue;  // the effect has ended, and its object may be in use elsewhere
        TransformFollowerExtension::StopFollow(&effect->GetTransform());
        if (atOnce) effect->Object().SetActive(false);  // hidden effects don't fade
        if (atOnce || effect->DontAutoRelease) SystemController::VFXSystem->Release(effect.Get());
    }
    m_VFXs.clear();
}

void Bullet::ShowEnd(bool playDestroyVFX) {
    if (!IsLoaded()) return;
    const BulletDescriptor& descriptor = Descriptor();
    if (playDestroyVFX && !descriptor.DestroyVFX.empty()) {
        Engine::Detach(SystemController::VFXSystem->GetInstance(descriptor.DestroyVFX, Position(),
                                                                GetTransform().Rotation(), Scale()));
    }
    SystemController::AudioSystem->Play2DSound(descriptor.DestroyAudio);
}

}  // namespace Ashvane
