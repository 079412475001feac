#pragma once

#include "abilities/SkillAbility.h"
#include "actors/AttributeType.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "engine/base/ListenerGroup.h"
#include "levels/Fwd.h"

namespace Ashvane {

// The hero's god energy and the two godlike skills that use it: the lesser skill costs one slot, the greater one a full
// bar. Hits dealt and damage taken fill the bar, and a fight fills it slowly by itself. Between fights it is empty.
class GodlikeDirector : public Engine::Tracked {
public:
    explicit GodlikeDirector(PlayerActor& playerActor) : m_PlayerActor(playerActor) {}

    NiceDelegate<> OnGodlikeAcquire, OnGodlikeDeprive;

    void Acquire(Tables::GodType godType, int godlike, int godlikeEx, const IAbilityBehaviour* giver);
    void Deprive();
    void Clear() { Deprive(); }

    bool Begin(Engine::Vector3 direction);  // in the direction of the player's input; false: not possible now

    int SlotCount() const { return m_SlotCount; }  // 0: the hero has no godlike skills
    bool HasAcquired() const { return m_SlotCount > 0; }
    float CurrentEnergy() const { return Read(AttributeType::GodEnergy); }
    float MaxEnergy() const { return Read(AttributeType::MaxGodEnergy); }
    float EachSlotEnergy() const { return MaxEnergy() / float(m_SlotCount); }
    float AutoRecoverEnergy() const { return Read(AttributeType::GodEnergyRecover); }  // share of the bar each second
    // Additions to each gain of energy, as shares of the plain gain. Hits dealt use `MultiplierOfCirt`, not
    // `MultiplierOfMakeDamage`.
    float MultiplierGlobal() const { return Read(AttributeType::GodEnergyMultiplier); }
    float MultiplierOfMakeDamage() const { return Read(AttributeType::GodEnergyMultiplierOfMakeDamage); }
    float MultiplierOfCirt() const { return Read(AttributeType::GodEnergyMultiplierOfCirt); }
    float MultiplierOfTakeDamage() const { return Read(AttributeType::GodEnergyMultiplierOfTakeDamage); }
    static float MakeDamageValue();  // the higher, the less energy a hit gives
    static float TakeDamageValue();  // energy for each point of damage that the hero takes
    bool IsGodlikeState() const;  // a godlike skill or one of its buffs is active: energy is neither gained nor spent

private:
    float Read(AttributeType attribute) const;
    void SetEnergy(float energy);
    void SetMaxEnergy(float energy);

    void OnMakeDamage(const DamageResult& result);
    void OnTakeDamage(const DamageResult& result);
    void OnEncounterBegin(const GameEvent::EncounterBattleBegin&);
    void OnEncounterEnd(const GameEvent::EncounterBattleEnd&);
    void Recover();
    void StopRecovering();

    PlayerActor& m_PlayerActor;
    Engine::ListenerGroup m_Listeners;
    int m_SlotCount = 0;
    SkillAbility m_Godlike, m_GodlikeEx;
    bool m_IsRecovering = false;
    float m_Recovered = 0;  // recovered energy below 1, which is kept until a whole point is complete
};

}  // namespace Ashvane
