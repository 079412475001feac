/*
 * Carries a hit from its maker to its taker. ApplyDamage builds the result, lets either side
 * refuse it, plays the impact, notifies the maker and the listener, and turns to the taker last.
 * Sound and effect are chosen from settings that Start requests, and a callback poses the effect.
 * ActiveDamageDetector starts a pooled handler for hits over an area.
 */
#include "combat/DamageSystem.h"

#include "combat/area/DamageDetectorHandler.h"
#include "combat/damage/DamageSettings.h"
#include "core/assets/AddressableUtility.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

namespace {

// Places the effect at the point of the hit. With `followed`, it moves on with that component.
void PoseEffect(VFXInstance& effect, Engine::Vector3 hit, Engine::Quaternion rotation, float scale,
                const Engine::Component* followed) {
    const Engine::Vector3 size = {scale, scale, scale};
    if (followed != nullptr) {
        // The offset is a difference of world positions: a hit at (3, 1, 0) on a component at (2,
        // 0, 0) gives (1, 1, 0).
        TransformFollowerExtension::Follow(&effect.GetTransform(), &followed->GetTransform(),
                                           {.LocalPosition = hit - followed->GetTransform().Position(),
                                            .LocalRotation = rotation,
                                            .LocalScale = size,
                                            .UpdateMode = TransformFollower::Mode::Position});
    } else {
        effect.GetTransform().SetPose(hit, rotation);
        effect.GetTransform().SetLocalScale(size);
    }
}

}  // namespace

void DamageSystem::Start() {
    SystemBase::Start();
    AddressableUtility::LoadObject(DamageSettingsAddress, Engine::Bind<&DamageSystem::KeepSettings>(*this));
}

void DamageSystem::KeepSettings(DamageSettings* settings) { m_Settings = Engine::Held(settings); }

bool DamageSystem::ApplyDamage(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info,
                               const OnMadeDamage& onMadeDamage) {
    if (!maker.CanMakeDamage()) return false;
    DamageResult result(maker, taker, info);
    if (!(result.Damage > 0)) return false;  // also true when the damage isn't a number
    if (!taker.CanTakeDamage(result)) return false;
    // Played before the notifications, whose listeners may destroy the taker that it reads.
    SystemController::DamageSystem->PlayDamageEffect(taker, info);
    maker.MadeDamage(result);
    onMadeDamage(result);
    // A listener may have destroyed or killed the taker.
    if (result.DamageTaker && taker.CanTakeDamage(result)) taker.TakeDamage(result);
    // Also true if the second check kept the taker from handling the damage, as the maker and the
    // listener know of the hit by now.
    return true;
}

DamageDetectorHandler& DamageSystem::ActiveDamageDetector(const DamageDetectorOrder& order,
                                                          const DamageDetector& detector, OnMadeDamage onMadeDamage) {
    DamageDetectorHandler& handler = ObjectPool<DamageDetectorHandler>::Get();
    handler.Active(order, detector, std::move(onMadeDamage));
    return handler;
}

void DamageSystem::PlayDamageEffect(const IDamageTaker& taker, const DamageInfo& info) {
    // Until the settings arrive, hits deal damage without sound or effect.
    if (!m_Settings) return;
    const DamageImpactSetting setting =
        m_Settings->GetDamageImpactSetting(info.DamageMaterial, taker.Material(), taker.BodyType());
    SystemController::AudioSystem->Play2DSound(std::string(setting.Audio));
    if (setting.VFX.empty()) return;
    const Engine::Vector3 hit = taker.HitPosition();
    const Engine::Quaternion rotation = Engine::LookRotation(info.SourcePosition - hit);
    // Also nullptr for a taker that isn't a component; the effect then stays at the point of the
    // hit.
    const Engine::Ref followed = setting.VFXFollow ? dynamic_cast<const Engine::Component*>(&taker) : nullptr;
    // Copies all it needs, as it may run after this call has returned; `followed` reads as nullptr
    // once the taker is destroyed.
    const auto pose = [=, scale = setting.VFXScale](VFXInstance& effect) {
        PoseEffect(effect, hit, rotation, scale, followed.Get());
    };
    SystemController::VFXSystem->CreateInstance(std::string(setting.VFX), Engine::BindClosure(*this, pose));
}

}  // namespace Ashvane
