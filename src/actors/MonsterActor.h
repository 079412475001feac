#pragma once

#include <functional>

#include "actors/Actor.h"
#include "data/rows/Monster.h"

namespace Ashvane {

// Every enemy. Its row says what it is, its behaviour tree what it does. An elite has a shield in front of its health.
class MonsterActor : public Actor {
public:
    int ID = 0;
    bool NeedHangout = false;  // it strolls about until it sees the hero
    std::function<void()> ForceEnterBattleEvent;

    void Initialize(int id, bool needHangout, bool elite);
    void Stop(bool stop);  // where it stands; and let it go on
    void ForceEnterBattle() const;

    const Tables::Monster& MonsterConfig() const { return *m_MonsterConfig; }
    bool IsElite() const { return m_Elite; }
    bool IsBoss() const { return m_MonsterConfig->Category == Tables::MonsterCategory::Boss; }
    float ShieldHp() const { return m_ShieldHp; }
    Engine::TreeOwner& GetBehaviorTree() const { return *m_BehaviourTreeOwner; }

    Tables::BodyMaterial Material() const override;
    Tables::BodyType BodyType() const override { return m_MonsterConfig->Body; }
    float BodyMass() const override { return m_MonsterConfig->BodyMass; }
    Engine::NavFilter NavMeshQueryFilter() const override;

    void TranslatePosition(Engine::Vector3 delta) override;
    // Quietly: what it does when it appears is up to its tree, for which the caller may wait.
    Birth Born(Engine::Vector3 position, std::optional<float> EularY = {}, bool reborn = false,
               bool unlock = false) override;
    void ForceDie(bool triggerComboKill) override;
    void GoUpInSmoke() const;  // what is seen of it where its body goes
    void Clear() override;
    void Internal_OnRealDead() override;

protected:
    void OnWake() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

    void ProcessDamage(DamageResult& result) override;
    void ProcessToHurt(const DamageResult& result) override;
    void ProcessToRetreat(const DamageResult& result) override;
    void Internal_OnBornEnd() override { OnBornEnd.Invoke(); }  // its tree takes away the tag that it has given

private:
    bool Shielded() const { return m_ShieldHp > 0; }
    void DamageShield(DamageResult& result);
    void BreakShield();
    void SetOutline(Engine::Color color);

    void OnTreeLoaded(Engine::TreeAsset* tree);
    void SendTreeEvent(std::string_view name) const;
    void OnGethitStart(const DamageResult&) { SendTreeEvent("GethitStart"); }
    void OnGethitEnd() { SendTreeEvent("GethitEnd"); }

    void UpdateBlood();  // the health bar above it, which it gets when it needs one
    void OnBloodElementArrived(BloodElement* element);
    void UpdateBloodElement();

    bool IsOnScreen() const;

    static const Tables::Monster Unknown;  // without health, speed or a tree

    const Tables::Monster* m_MonsterConfig = &Unknown;
    Engine::Ref<Engine::NavAgent> m_NavMeshAgent;
    Engine::Ref<Engine::TreeOwner> m_BehaviourTreeOwner;
    Birth m_Logic;  // its tree, held as long as it lives
    bool m_Elite = false;
    float m_ShieldHp = 0;
    bool m_HasBloodElement = false;  // asked for
    Engine::Lease<BloodElement> m_BloodElement;
};

}  // namespace Ashvane
