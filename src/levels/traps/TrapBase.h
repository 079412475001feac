#pragma once

#include <vector>

#include "battle/GameEvents.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageMaker.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routines.h"
#include "levels/GameEvents.h"
#include "levels/traps/TrapData.h"
#include "levels/traps/TriggerDetector.h"

namespace Ashvane {

// What rooms hurt with. Whoever steps into the first area starts the cycle: a warning, a while to leave, the strike at
// everybody in the second area, a pause. The next cycle begins when the first area was empty in between.
class TrapBase : public Engine::Component, public IDamageMaker, public IDamageCreator {
public:
    Engine::Ref<Ashvane::TrapData> TrapData;
    Engine::Ref<Ashvane::TriggerDetector> TriggerDetector, TriggerDamageDetector;  // either may be missing

    int Layer() const override;
    bool CanMakeDamage() const override { return true; }
    void MadeDamage(const DamageResult&) override {}

    bool IsTrapTriggered() const { return m_IsTrapTriggered; }      // it has warned
    bool IsDamageTriggered() const { return m_IsDamageTriggered; }  // from the last moment to leave to the pause's end

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

    virtual bool IsActTypeCanTrigger(Tables::MonsterActType actType) const = 0;
    virtual void OnTrapTriggered() = 0;    // warns
    virtual void OnTrapTriggerExit() = 0;  // nobody is there any more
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

    std::vector<Engine::Ref<Engine::SceneObject>> m_TriggeredActors;  // who stands in the first area
    std::vector<Engine::Ref<DamageTaker>> m_TobeDamages;              // and in the second
    Engine::RoutineHandle m_TriggerTrapTask;                          // the latest cycle
    bool m_IsTrapTriggered = false;
};

}  // namespace Ashvane
