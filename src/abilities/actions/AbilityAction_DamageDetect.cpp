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

// Strikes an area around its owner.
class AbilityAction_DamageDetect : public AbilityAction {
public:
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    DamageMaterial Material = DamageMaterial::None;
    Variable PowerToPlayer = 1, RetreatSpeed = 0;  // see `DamageInfo`, also for the next one
    bool RetreatAbsolute = false;
    bool UseCameraShake = false;  // with the first hit
    CameraSystem::CameraOffsetType CameraOffsetType = CameraSystem::CameraOffsetType::NorthToSouth;
    Engine::Curve CameraShake;
    bool UseFramePause = false;  // with every hit: how fast both sides move then
    Engine::Curve FramePause;
    std::unique_ptr<Ashvane::DamageDetector> DamageDetector;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AbilityAction_DamageDetect, (), TargetFilter, Material, PowerToPlayer, RetreatSpeed, RetreatAbsolute,
         UseCameraShake, CameraOffsetType, CameraShake, UseFramePause, FramePause, DamageDetector);

namespace Ashvane {

CONTENT_KIND(AbilityAction, AbilityAction_DamageDetect);

namespace {

// One strike, as long as its area hit lasts, which keeps its ability. It ends with its owner's abilities.
class Strike : public Engine::Tracked, public IPoolDisposable {
public:
    void Begin(const AbilityAction_DamageDetect& action, IAbilityBehaviour& behaviour, const Engine::Transform& owner) {
        m_Action = &action;
        m_Ability = &behaviour;
        m_Rotation = owner.Rotation();
        m_HasHit = false;
    }
    void Bind(DamageDetectorHandler& areaHit) {
        m_AreaHit = &areaHit;
        areaHit.EndEvent += Engine::Bind<&Strike::End>(*this);
        m_Ability->Director()->OnDestroy += Engine::Bind<&Strike::BreakOff>(*this);
    }
    void OnMadeDamage(const DamageResult& result) {
        if (m_Action->UseCameraShake && !std::exchange(m_HasHit, true)) {
            SystemController::CameraSystem->SetCameraDistance(m_Action->CameraShake, m_Rotation,
                                                              m_Action->CameraOffsetType);
        }
        if (!m_Action->UseFramePause) return;
        Pause(m_Ability->OwnerAs<Actor>());
        Pause(dynamic_cast<Actor*>(result.DamageTaker.Get()));
    }
    void Dispose() override {}

private:
    void Pause(const Actor* actor) const {
        if (actor != nullptr) actor->Animator().ChangeSpeed(m_Action->FramePause);
    }
    void BreakOff() { m_AreaHit->DeActive(); }
    void End() {
        if (AbilityDirector* const director = m_Ability->Director()) {
            director->OnDestroy -= Engine::Bind<&Strike::BreakOff>(*this);
            director->OnDestroy.RemoveObsolete();  // a hero strikes thousands of times before it is raised
        }
        ObjectPool<Strike>::Release(this);
    }

    const AbilityAction_DamageDetect* m_Action = nullptr;
    IAbilityBehaviour* m_Ability = nullptr;
    Engine::Lease<DamageDetectorHandler> m_AreaHit;
    Engine::Quaternion m_Rotation;  // of the owner, when he struck
    bool m_HasHit = false;
};

}  // namespace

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
    strike.Begin(*this, behaviour, *owner);
    DamageDetectorHandler& areaHit =
        DamageSystem::ActiveDamageDetector(order, *DamageDetector, Engine::Bind<&Strike::OnMadeDamage>(strike));
    strike.Bind(areaHit);
    if (auto* const skill = dynamic_cast<AbilityBehaviour_InitiativeSkill*>(&behaviour)) {
        skill->SetDamageDetector(areaHit);
    }
}

}  // namespace Ashvane
