#pragma once

#include "abilities/SkillAbility.h"
#include "actors/AttributeType.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "levels/Fwd.h"

namespace Ashvane {

// The energy of the god who helps the hero, and the two great skills that it feeds: one slot pays the lesser, a full
// bar the greater. Blows and wounds fill the bar, and slowly the time in a fight. Between fights it is empty.
class GodlikeDirector : public Engine::Tracked {
public:
    explicit GodlikeDirector(PlayerActor& playerActor) : m_PlayerActor(playerActor) {}

    NiceDelegate<> OnGodlikeAcquire, OnGodlikeDeprive;

    void Acquire(Tables::GodType godType, int godlike, int godlikeEx, const IAbilityBehaviour* giver);
    void Deprive();
    void Clear() { Deprive(); }

    bool Begin(Engine::Vector3 direction);  // as the player points; false: not now

    int SlotCount() const { return m_SlotCount; }  // 0: he has no such skills
    bool HasAcquired() const { return m_SlotCount > 0; }
    float CurrentEnergy() const { return Read(AttributeType::GodEnergy); }
    float MaxEnergy() const { return Read(AttributeType::MaxGodEnergy); }
    float EachSlotEnergy() const { return MaxEnergy() / float(m_SlotCount); }
    float AutoRecoverEnergy() const { return Read(AttributeType::GodEnergyRecover); }  // of the full bar, each second
    // What each gain has on top of its plain amount, as a share of that. Blows gain by `MultiplierOfCirt`.
    float MultiplierGlobal() const { return Read(AttributeType::GodEnergyMultiplier); }
    float MultiplierOfMakeDamage() const { return Read(AttributeType::GodEnergyMultiplierOfMakeDamage); }
    float MultiplierOfCirt() const { return Read(AttributeType::GodEnergyMultiplierOfCirt); }
    float MultiplierOfTakeDamage() const { return Read(AttributeType::GodEnergyMultiplierOfTakeDamage); }
    static float MakeDamageValue();  // how slowly blows fill the bar
    static float TakeDamageValue();  // energy for each point of damage that the hero takes
    bool IsGodlikeState() const;  // such a skill or what it has given still works: no energy comes, none can be spent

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
    int m_SlotCount = 0;
    SkillAbility m_Godlike, m_GodlikeEx;
    bool m_IsRecovering = false;
    float m_Recovered = 0;  // less than one, which is all that the bar can take
};

}  // namespace Ashvane
