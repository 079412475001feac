/*
 * Raises the god energy, which is stored in the player's attributes, during fights and spends it
 * on godlike skills. Acquire fetches both skills, sets the size of the bar and listens for damage
 * and encounters; while an encounter runs, Recover adds energy in fixed updates. Begin picks the
 * skill by how full the bar is. Deprive drops the listeners and resets the state, and a slot count
 * of 0 turns off Begin and the gains from damage.
 */
#include "abilities/GodlikeDirector.h"

#include <cmath>
#include <utility>

#include "abilities/AbilityTag.h"
#include "abilities/BuffDirector.h"
#include "abilities/SkillDirector.h"
#include "actors/PlayerActor.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameEvents.h"

namespace Ashvane {

using Engine::Bind;

namespace {

const Tables::Global& Global() { return Table().GetKeyValue_Global(); }

}  // namespace

float GodlikeDirector::MakeDamageValue() { return Global().GodlikeMakeDamageValue; }
float GodlikeDirector::TakeDamageValue() { return Global().GodlikeTakeDamageValue; }

float GodlikeDirector::Read(AttributeType attribute) const { return m_PlayerActor.Attribute().GetValue(attribute); }
void GodlikeDirector::SetEnergy(float energy) { m_PlayerActor.Attribute().SetValue(AttributeType::GodEnergy, energy); }
void GodlikeDirector::SetMaxEnergy(float energy) {
    m_PlayerActor.Attribute().SetValue(AttributeType::MaxGodEnergy, energy);
}

void GodlikeDirector::Acquire(Tables::GodType godType, int godlike, int godlikeEx, const IAbilityBehaviour* giver) {
    const Tables::GodEnergy* const row = Table().GodEnergyByGodType.Find(godType);
    // Without a row there is no size for the bar, so the hero's present godlike skills stay as
    // they are.
    if (row == nullptr) return;
    m_Godlike = m_PlayerActor.SkillDirector().Acquire(godlike, godType, giver);
    m_GodlikeEx = m_PlayerActor.SkillDirector().Acquire(godlikeEx, godType, giver);
    SetMaxEnergy(float(row->MaxValue));
    m_SlotCount = row->SlotCount;
    OnGodlikeAcquire.Invoke();
    m_PlayerActor.OnMakeDamage += m_Listeners.Bind<&GodlikeDirector::OnMakeDamage>(*this);
    m_PlayerActor.OnTakeDamageAfter += m_Listeners.Bind<&GodlikeDirector::OnTakeDamage>(*this);
    EventDispatcher<GameEvent::EncounterBattleBegin>::AddListener(
        m_Listeners.Bind<&GodlikeDirector::OnEncounterBegin>(*this));
    EventDispatcher<GameEvent::EncounterBattleEnd>::AddListener(
        m_Listeners.Bind<&GodlikeDirector::OnEncounterEnd>(*this));
}

void GodlikeDirector::Deprive() {
    // The slot count goes first, so HasAcquired is already false when listeners hear of the
    // changes below.
    m_SlotCount = 0;
    m_Godlike = m_GodlikeEx = {};
    SetMaxEnergy(0);
    SetEnergy(0);
    OnGodlikeDeprive.Invoke();
    m_Listeners.End();
    StopRecovering();
}

bool GodlikeDirector::IsGodlikeState() const {
    const auto isGodlike = [](const AbilityTag& tag) { return tag.SkillType() == Tables::SkillType::Godlike; };
    return isGodlike(m_PlayerActor.SkillDirector().CurrentSkill().Ability().Tag()) ||
           std::ranges::any_of(m_PlayerActor.BuffDirector().Buffs(), isGodlike, &BuffAbility::Tag);
}

// However high the damage, a hit gives less than a quarter of a slot, before the multipliers.
void GodlikeDirector::OnMakeDamage(const DamageResult& result) {
    const bool hitsActor = dynamic_cast<const Actor*>(result.DamageTaker.Get()) != nullptr;
    if (!HasAcquired() || result.DamageType == DamageType::Godlike || IsGodlikeState() || !hitsActor) return;
    const float slot = EachSlotEnergy();
    // With a slot of 100, a MakeDamageValue of 2 and a damage of 50, this is 100 / (4 + 4) = 12.5.
    const float gain = slot / (slot * MakeDamageValue() / result.Damage + 4);
    SetEnergy(CurrentEnergy() + (MultiplierOfCirt() + MultiplierGlobal() + 1) * gain);
}

void GodlikeDirector::OnTakeDamage(const DamageResult& result) {
    if (!HasAcquired() || IsGodlikeState()) return;
    const float gain = TakeDamageValue() * result.Damage;
    SetEnergy(CurrentEnergy() + (MultiplierGlobal() + MultiplierOfTakeDamage() + 1) * gain);
}

void GodlikeDirector::OnEncounterBegin(const GameEvent::EncounterBattleBegin&) {
    // A second begin without an end in between must not register Recover twice.
    if (std::exchange(m_IsRecovering, true)) return;
    MonoManager::Instance().RegisterFixedUpdate(Bind<&GodlikeDirector::Recover>(*this));
}

void GodlikeDirector::OnEncounterEnd(const GameEvent::EncounterBattleEnd&) {
    StopRecovering();
    SetEnergy(0);
}

void GodlikeDirector::StopRecovering() {
    m_Recovered = 0;
    if (!std::exchange(m_IsRecovering, false)) return;
    MonoManager::Instance().UnRegisterFixedUpdate(Bind<&GodlikeDirector::Recover>(*this));
}

void GodlikeDirector::Recover() {
    if (AutoRecoverEnergy() <= 0 || IsGodlikeState()) return;
    float whole = 0;
    // With steps of 0.02 seconds, a rate of 0.01 and a bar of 100, each step adds 0.02, so the
    // energy rises by 1 about every 50 steps.
    m_Recovered = std::modf(m_Recovered + Engine::Time::FixedStep() * AutoRecoverEnergy() * MaxEnergy(), &whole);
    if (whole > 0) SetEnergy(CurrentEnergy() + whole);
}

bool GodlikeDirector::Begin(Engine::Vector3 direction) {
    const float most = MaxEnergy(), energy = CurrentEnergy();
    // The product asks whether the energy covers one slot: with a bar of 300 and 3 slots, 100 is
    // enough. A bar of 0 has to be refused by itself, since 0 < 0 is false.
    if (!HasAcquired() || most == 0 || energy * float(m_SlotCount) < most || IsGodlikeState()) return false;
    const bool isFull = Engine::Approximately(energy, most);
    // From 250 of 300 with 3 slots, the lesser skill leaves 150; a full bar is spent as a whole on
    // the greater one.
    SetEnergy(isFull ? 0 : energy - EachSlotEnergy());
    const SkillAbility skill = isFull ? m_GodlikeEx : m_Godlike;
    m_PlayerActor.SkillDirector().Begin(skill, skill.FixDirection(m_PlayerActor.GetTransform(), direction));
    SystemController::BISystem->SendGameEvent(GameEventType::FirstExskill, unsigned(skill.ID));
    return true;
}

}  // namespace Ashvane
