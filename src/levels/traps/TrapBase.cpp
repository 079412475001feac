/*
 * Runs the cycle of a trap and keeps track of who stands in its two areas. The detectors feed two
 * lists: the first arrival in m_TriggeredActors starts HandleProcess, and the strike reads
 * m_TobeDamages. m_IsTrapTriggered is set when a cycle begins and cleared when the first area
 * empties, while m_IsDamageTriggered blocks a new cycle as long as it is set. Derived traps supply
 * the hooks for sight and sound and choose which monsters count.
 */
#include "levels/traps/TrapBase.h"

#include <algorithm>

#include "actors/MonsterActor.h"
#include "combat/DamageSystem.h"
#include "core/events/EventDispatcher.h"
#include "core/helpers/LayerDefine.h"
#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/StartRoutine.h"

DESCRIBE(Ashvane::TrapData, (), TriggerDuration, ColdDown, DamageDelay, DamageToPlayer, DamageToMonster,
         CanTriggeredLayers, CanDamagedLayers);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, TrapData);

namespace {

template <class T> bool Has(const std::vector<Engine::Ref<T>>& list, const T* thing) {
    return std::ranges::find(list, thing, &Engine::Ref<T>::Get) != list.end();
}

}  // namespace

int TrapBase::Layer() const { return Object().Layer; }

void TrapBase::OnWake() {
    if (TriggerDetector) {
        TriggerDetector->Initialize(TrapData->CanTriggeredLayers.Mask);
        TriggerDetector->OnTargetDetected.Add(Engine::Bind<&TrapBase::OnCanTriggerDetected>(*this));
        TriggerDetector->OnDetectedExit.Add(Engine::Bind<&TrapBase::OnCanTriggerExit>(*this));
    }
    if (TriggerDamageDetector) {
        TriggerDamageDetector->Initialize(TrapData->CanDamagedLayers.Mask);
        TriggerDamageDetector->OnTargetDetected.Add(Engine::Bind<&TrapBase::OnDamageableDetected>(*this));
        TriggerDamageDetector->OnDetectedExit.Add(Engine::Bind<&TrapBase::OnDamageableExit>(*this));
    }
}

void TrapBase::OnEnable() {
    EventDispatcher<GameEvent::MonsterDeadBegin>::AddListener(m_Listeners.Bind<&TrapBase::OnMonsterRemoved>(*this));
    EventDispatcher<GameEvent::LevelCompleted>::AddListener(m_Listeners.Bind<&TrapBase::OnLevelPassed>(*this));
}

// Whatever is not on the monster layer passes, since the detector's mask has already filtered it.
// A monster also needs its actor component, a table row and an act type that the derived trap
// accepts.
bool TrapBase::CanTrigger(const Engine::SceneObject& target) const {
    if (target.Layer != LayerDefine::Monster().Index) return true;
    const auto* const monster = target.Get<MonsterActor>();
    if (monster == nullptr) return false;
    const Tables::Monster* const row = Table().MonsterByID.Find(monster->ID);
    return row != nullptr && IsActTypeCanTrigger(row->ActType);
}

void TrapBase::OnCanTriggerDetected(Engine::SceneObject& target) {
    if (!CanTrigger(target) || Has(m_TriggeredActors, &target)) return;
    m_TriggeredActors.emplace_back(&target);
    // The flag matters for a trap set off with nobody in the area, such as a bomb that was hit:
    // the first actor to walk in makes the size 1, but must not start a second cycle.
    if (!m_IsTrapTriggered && m_TriggeredActors.size() == 1) TriggerTrap();
}

void TrapBase::OnCanTriggerExit(Engine::SceneObject& target) {
    if (std::erase(m_TriggeredActors, &target) == 0 || !m_TriggeredActors.empty()) return;
    // Until the strike is certain, leaving calls it off. After that the routine must run on,
    // because its last line clears m_IsDamageTriggered; if it were stopped, TriggerTrap would
    // start no more cycles.
    if (!m_IsDamageTriggered) Engine::StopRoutine(m_TriggerTrapTask);
    SetIsTrapTriggered(false);
}

void TrapBase::OnDamageableDetected(Engine::SceneObject& target) {
    auto* const taker = target.Get<DamageTaker>();
    // A taker listed twice would be hit twice by one strike.
    if (taker != nullptr && !Has(m_TobeDamages, taker)) m_TobeDamages.emplace_back(taker);
}

void TrapBase::OnDamageableExit(Engine::SceneObject& target) { std::erase(m_TobeDamages, target.Get<DamageTaker>()); }

void TrapBase::OnMonsterRemoved(const GameEvent::MonsterDeadBegin& event) {
    Engine::SceneObject& dying = event.Monster->Object();
    OnDamageableExit(dying);
    const bool stoodThere = std::erase(m_TriggeredActors, &dying) > 0;
    // The routine isn't stopped here; if the list is still empty after the warning, HandleProcess
    // ends by itself.
    if (stoodThere && m_IsTrapTriggered && m_TriggeredActors.empty()) SetIsTrapTriggered(false);
}

void TrapBase::OnLevelPassed(const GameEvent::LevelCompleted&) {
    if (TriggerDetector) TriggerDetector->Object().SetActive(false);
    if (TriggerDamageDetector) TriggerDamageDetector->Object().SetActive(false);
    m_TobeDamages.clear();  // a disabled area doesn't report who leaves it
}

void TrapBase::TriggerTrap() {
    if (m_IsDamageTriggered || IsDamageHandling()) {
        // During a strike or the pause after it, a newcomer only sets off the warning and no new
        // cycle.
        OnTrapTriggered();
    } else {
        m_TriggerTrapTask = Engine::StartRoutine(*this, HandleProcess());
    }
}

void TrapBase::SetIsTrapTriggered(bool isTriggered) {
    m_IsTrapTriggered = isTriggered;
    isTriggered ? OnTrapTriggered() : OnTrapTriggerExit();
}

// With TriggerDuration 1, DamageDelay 0.5 and ColdDown 2, the strike falls at 1.5 seconds, and
// m_IsDamageTriggered holds from 1 to 3.5.
Engine::Routine TrapBase::HandleProcess() {
    SetIsTrapTriggered(true);
    // A trap without this time still waits for the second area, which reports after the first one.
    co_yield TrapData->TriggerDuration > 0 ? Engine::Wait::Seconds(TrapData->TriggerDuration) : Engine::Wait::Frame();
    if (m_IsDamageTriggered || m_TriggeredActors.empty()) co_return;
    m_IsDamageTriggered = true;
    if (TrapData->DamageDelay > 0) co_yield Engine::Wait::Seconds(TrapData->DamageDelay);
    OnDamageTriggered();
    OnTrapMakeDamage();
    if (TrapData->ColdDown > 0) co_yield Engine::Wait::Seconds(TrapData->ColdDown);
    m_IsDamageTriggered = false;
}

void TrapBase::OnTrapMakeDamage() {
    if (!m_IsDamageTriggered) return;
    DamageInfo info;
    info.DamageCreator = this;
    info.DamageType = DamageType::Trap;
    info.SourcePosition = GetTransform().Position();
    const auto standing = m_TobeDamages;  // a copy, because the strike may change the list
    for (const Engine::Ref<DamageTaker>& victim : standing) {
        // Both pointers are dereferenced below, so an empty reference or one without a taker is
        // skipped.
        if (!victim || victim->Taker() == nullptr) continue;
        const int layer = victim->Object().Layer;
        // Set anew for each victim, because the loop shares one info. Other layers still go
        // through ApplyDamage, with 0.
        info.Damage = layer == LayerDefine::Player().Index    ? TrapData->DamageToPlayer
                      : layer == LayerDefine::Monster().Index ? TrapData->DamageToMonster
                                                              : 0;
        DamageSystem::ApplyDamage(*this, *victim->Taker(), info);
    }
}

}  // namespace Ashvane
