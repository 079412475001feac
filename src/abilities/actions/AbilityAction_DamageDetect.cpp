/*
 * Starts an area hit that takes its maker, filter and numbers from the ability, and attaches a
 * pooled `Strike` to it. The area hit reports each damage to the strike, which shakes the camera
 * and changes animation speeds. The strike goes back to its pool when the area hit ends. If the
 * owner's director is destroyed first, the strike stops the area hit.
 */
#include "abilities/AbilityDirector.h"
#include "abilities/AbilityTag.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "abilities/kinds/AbilityBehaviour_InitiativeSkill.h"
#include "actors/Actor.h"
#include "actors/AnimatorDirector.h"
#include "cameras/CameraSystem.h"
#include "cameras/DescribeCameraSystem.h"
#include "combat/area/DamageDetectorHandler.h"
#include "combat/area/DescribeDamageDetector.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Starts an area hit around the owner.
class AbilityAction_DamageDetect : public AbilityAction {
public:
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    DamageMaterial Material = DamageMaterial::None;
    Variable PowerToPlayer = 1, RetreatSpeed = 0;  // for these and the next one see `DamageInfo`
    bool RetreatAbsolute = false;
    bool UseCameraShake = false;  // at the first hit
    CameraSystem::CameraOffsetType CameraOffsetType = CameraSystem::CameraOffsetType::NorthToSouth;
    Engine::Curve CameraShake;
    bool UseFramePause = false;  // at every hit: the curve sets the animation speed of both sides
    Engine::Curve FramePause;
    std::unique_ptr<Ashvane::DamageDetector> DamageDetector;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;

private:
    // Holds what belongs to a single area hit, since the action itself is shared by all running
    // abilities of its asset and must stay without state.
    class Strike;
};

DESCRIBE(AbilityAction_DamageDetect, (), TargetFilter, Material, PowerToPlayer, RetreatSpeed, RetreatAbsolute,
         UseCameraShake, CameraOffsetType, CameraShake, UseFramePause, FramePause, DamageDetector);

CONTENT_KIND(AbilityAction, AbilityAction_DamageDetect);

// The effects of one area hit on the camera and the animations. It lasts as long as the area hit, which keeps the
// ability alive, and ends early with the owner's abilities.
class AbilityAction_DamageDetect::Strike : public Engine::Tracked, public IPoolDisposable {
public:
    // Strikes are reused, so this has to set anew what the last use left behind, above all
    // `m_HasHit`; otherwise a reused strike would never shake the camera.
    void Begin(const AbilityAction_DamageDetect& action, IAbilityBehaviour& behaviour, const Engine::Transform& owner) {
        m_Action = &action;
        m_Ability = &behaviour;
        m_Rotation = owner.Rotation();
        m_HasHit = false;
    }
    // Needs a living director. `Invoke` sees to that by returning early without the owner's
    // transform, which comes from the director.
    void Bind(DamageDetectorHandler& areaHit) {
        m_AreaHit = &areaHit;
        areaHit.EndEvent += Engine::Bind<&Strike::End>(*this);
        m_Ability->Director()->OnDestroy += Engine::Bind<&Strike::BreakOff>(*this);
    }
    void OnMadeDamage(const DamageResult& result) {
        // The flag is set by the first hit and stays set. A strike that hits three actors shakes
        // the camera once, but sets the owner's speed three times and that of each actor hit once.
        // The shake uses the rotation from the begin, even if the owner has turned since.
        if (m_Action->UseCameraShake && !std::exchange(m_HasHit, true)) {
            SystemController::CameraSystem->SetCameraDistance(m_Action->CameraShake, m_Rotation,
                                                              m_Action->CameraOffsetType);
        }
        if (!m_Action->UseFramePause) return;
        Pause(m_Ability->OwnerAs<Actor>());
        // Takers that aren't actors have no animator here and are passed over.
        Pause(dynamic_cast<Actor*>(result.DamageTaker.Get()));
    }
    void Dispose() override {}

private:
    void Pause(const Actor* actor) const {
        if (actor != nullptr) actor->Animator().ChangeSpeed(m_Action->FramePause);
    }
    // Only stops the area hit. Giving back the strike is left to `End`, so that it happens in one
    // place.
    void BreakOff() { m_AreaHit->DeActive(); }
    void End() {
        // The owner may be destroyed before the area hit ends; then there is no list left to
        // leave.
        if (AbilityDirector* const director = m_Ability->Director()) {
            // Must come before the release: the pool may hand out this strike again, and the old
            // owner's director would then break off another ability's area hit.
            director->OnDestroy -= Engine::Bind<&Strike::BreakOff>(*this);
            // Otherwise the list would grow with each of the hero's thousands of strikes.
            director->OnDestroy.RemoveObsolete();
        }
        // Last, because the strike may belong to another area hit from here on.
        ObjectPool<Strike>::Release(this);
    }

    const AbilityAction_DamageDetect* m_Action = nullptr;
    IAbilityBehaviour* m_Ability = nullptr;
    Engine::Lease<DamageDetectorHandler> m_AreaHit;
    Engine::Quaternion m_Rotation;  // the owner's rotation at the begin of the strike
    bool m_HasHit = false;
};

void AbilityAction_DamageDetect::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked*) const {
    Engine::Transform* const owner = behaviour.OwnerTransform();
    if (owner == nullptr || DamageDetector == nullptr) return;
    const VariableContainer& variables = behaviour.Variables();
    DamageDetectorOrder order{behaviour.Tag().Traits()};
    order.PowerToPlayer = PowerToPlayer.FloatValue(variables);
    order.RetreatSpeed = RetreatSpeed.FloatValue(variables);
    order.RetreatAbsolute = RetreatAbsolute;
    order.Ability = &behaviour;
    order.DamageMaker = behaviour.DamageMaker();
    order.TargetFilter = TargetFilter;
    order.DamageMaterial = Material;
    order.Transform = owner;
    order.Variables = &behaviour.Variables();
    auto& strike = ObjectPool<Strike>::Get();
    // Before the area hit starts, so that the strike is ready for the first damage reported.
    // `Bind` has to wait until the handler exists.
    strike.Begin(*this, behaviour, *owner);
    DamageDetectorHandler& areaHit =
        DamageSystem::ActiveDamageDetector(order, *DamageDetector, Engine::Bind<&Strike::OnMadeDamage>(strike));
    strike.Bind(areaHit);
    if (auto* const skill = dynamic_cast<AbilityBehaviour_InitiativeSkill*>(&behaviour)) {
        skill->SetDamageDetector(areaHit);
    }
}

}  // namespace Ashvane
