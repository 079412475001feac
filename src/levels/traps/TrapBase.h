#pragma once

#include <vector>

#include "battle/GameEvents.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageMaker.h"
#include "data/rows/Enumerations.h"
#include "engine/base/ListenerGroup.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/loop/Routines.h"
#include "levels/GameEvents.h"
#include "levels/traps/TrapData.h"
#include "levels/traps/TriggerDetector.h"

namespace Ashvane {

// The base of traps. An actor in the first area starts the cycle: a warning, time to leave, a strike at all actors in
// the second area, a pause. The next cycle can't begin before the first area has been empty.
class TrapBase : public Engine::Component, public IDamageMaker, public IDamageCreator {
public:
    Engine::Ref<Ashvane::TrapData> TrapData;
    // The first and the second area; either may be missing.
    Engine::OptionalRef<Ashvane::TriggerDetector> TriggerDetector, TriggerDamageDetector;

    int Layer() const override;
    bool CanMakeDamage() const override { return true; }
    void MadeDamage(const DamageResult&) override {}

    bool IsTrapTriggered() const { return m_IsTrapTriggered; }  // the trap has given its warning
    // From the end of the time to leave until the end of the pause.
    bool IsDamageTriggered() const { return m_IsDamageTriggered; }

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { m_Listeners.End(); }

    virtual bool IsActTypeCanTrigger(Tables::MonsterActType actType) const = 0;
    virtual void OnTrapTriggered() = 0;    // warns
    virtual void OnTrapTriggerExit() = 0;  // the first area is empty
    virtual void OnDamageTriggered() = 0;  // strikes
    virtual bool IsDamageHandling() const { return false; }
    virtual Engine::Routine HandleProcess();

    void TriggerTrap();
    void SetIsTrapTriggered(bool isTriggered);
    void OnTrapMakeDamage();

    bool m_IsDamageTriggered = false;

private:
    void OnCanTriggerDetected(Engine::SceneObject& target);
    void OnCanTriggerExit(Engine::SceneObject& target);
    void OnDamageableDetected(Engine::SceneObject& target);
    void OnDamageableExit(Engine::SceneObject& target);
    void OnMonsterRemoved(const GameEvent::MonsterDeadBegin& event);
    void OnLevelPassed(const GameEvent::LevelCompleted& event);
    bool CanTrigger(const Engine::SceneObject& target) const;

    std::vector<Engine::Ref<Engine::SceneObject>> m_TriggeredActors;  // objects in the first area
    std::vector<Engine::Ref<DamageTaker>> m_TobeDamages;              // damage takers in the second area
    Engine::RoutineHandle m_TriggerTrapTask;                          // the latest cycle
    bool m_IsTrapTriggered = false;
    Engine::ListenerGroup m_Listeners;
};

}  // namespace Ashvane
