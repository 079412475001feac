#include "combat/damage/DamageTakerToDo.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Objects.h"
#include "levels/traps/DescribeTrapBase.h"

namespace Ashvane {

// A bomb that explodes once, when the hero comes near or when it is hit. Monsters don't trigger it.
class BombTrap : public TrapBase, public IDamageTaker {
public:
    Engine::Ref<Engine::Animator> TrapAnimator;

    int Layer() const override { return TrapBase::Layer(); }
    Engine::Vector3 Position() const override { return GetTransform().Position(); }
    Engine::Vector3 HitPosition() const override { return Position(); }
    float Radius() const override { return DamageTakerToDo::ToDoRadius(); }
    Tables::BodyMaterial Material() const override { return DamageTakerToDo::ToDoMaterial(); }
    bool CanTakeDamage(DamageResult&) override { return m_DamageTaker->Enabled(); }
    void TakeDamage(DamageResult&) override {
        m_DamageTaker->SetEnabled(false);
        if (m_Collider) m_Collider->SetEnabled(false);
        if (!IsTrapTriggered()) TriggerTrap();  // otherwise the fuse is already burning
    }

protected:
    void OnWake() override {
        TrapBase::OnWake();
        m_DamageTaker = Object().Get<DamageTaker>();
        if (const auto* const area = Object().Child("TriggerArea")) m_Collider = area->Get<Engine::Collider>();
    }

    bool IsActTypeCanTrigger(Tables::MonsterActType) const override { return false; }
    void OnTrapTriggered() override {
        TrapAnimator->Play(Engine::NameHash("Pre"));
        SystemController::VFXSystem->CreateInstance("EF_Warn_Bomb", Engine::Bind<&BombTrap::ShowFuse>(*this));
    }
    void OnTrapTriggerExit() override { SystemController::VFXSystem->Release(m_Fuse.Get()); }
    void OnDamageTriggered() override {
        TrapAnimator->Play(Engine::NameHash("Explode"));
        Engine::Detach(SystemController::VFXSystem->GetInstance("EF_Blast", Position(), {}, 1));
    }

    Engine::Routine HandleProcess() override {
        constexpr float Flash = 0.167f;
        SetIsTrapTriggered(true);
        if (TrapData->TriggerDuration > 0) co_yield Engine::Wait::Seconds(TrapData->TriggerDuration);
        if (m_IsDamageTriggered) co_return;
        // Never reset: otherwise this routine, which also removes the bomb, would stop when the first area gets empty.
        m_IsDamageTriggered = true;
        if (TrapData->DamageDelay > 0) co_yield Engine::Wait::Seconds(TrapData->DamageDelay);
        OnDamageTriggered();
        OnTrapMakeDamage();
        co_yield Engine::Wait::Seconds(Flash);
        Engine::Destroy(Object());
    }

private:
    void ShowFuse(VFXInstance& fuse) {
        fuse.GetTransform().SetPosition(Position());
        m_Fuse = &fuse;
    }

    Engine::Lease<VFXInstance> m_Fuse;  // the mark that shows the reach of the explosion while the fuse burns
    Engine::Ref<DamageTaker> m_DamageTaker;
    Engine::Ref<Engine::Collider> m_Collider;
};

DESCRIBE(BombTrap, (TrapBase), TrapAnimator);

CONTENT_KIND(Engine::Component, BombTrap);

}  // namespace Ashvane
