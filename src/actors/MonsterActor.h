#pragma once

#include <functional>

#include "actors/Actor.h"
#include "data/rows/Monster.h"

namespace Ashvane {

// An enemy. Its row has its values, its behaviour tree controls it. An elite has a shield, which hits use up before its
// health.
class MonsterActor : public Actor {
public:
    int ID = 0;
    bool NeedHangout = false;  // the monster strolls until it sees the hero
    std::function<void()> ForceEnterBattleEvent;

    void Initialize(int id, bool needHangout, bool elite);
    void Stop(bool stop);  // true: stops the monster where it stands; false: lets it move again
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
    // Without a birth animation: the behaviour tree plays it. The caller may wait for the tree.
    Birth Born(Engine::Vector3 position, std::optional<float> EularY = {}, bool reborn = false,
               bool unlock = false) override;
    void ForceDie(bool triggerComboKill) override;
    void GoUpInSmoke() const;  // shows the death effect at the monster's position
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
    void Internal_OnDeadEnd() override;
    void Internal_OnBornEnd() override { OnBornEnd.Invoke(); }  // the tree removes the birth tag that it has added

private:
    bool Shielded() const { return m_ShieldHp > 0; }
    void DamageShield(DamageResult& result);
    void BreakShield();
    void SetOutline(Engine::Color color);

    // Dying monsters aren't solid: the hero, other monsters and bullets pass through them.
    void SetSolid(bool solid);

    void OnTreeLoaded(Engine::TreeAsset* tree);
    void SendTreeEvent(std::string_view name) const;
    void OnGethitStart(const DamageResult&) { SendTreeEvent("GethitStart"); }
    void OnGethitEnd() { SendTreeEvent("GethitEnd"); }

    void OnAttributeChanged(const AttributeChangeInfo& info);  // shows healing in the health bar
    float HealthShare() const;                                 // 0 to 1
    void UpdateBossBar() const;                                // on the battle screen
    void UpdateBlood();  // updates the health bar above the monster; the first call creates it
    void OnBloodElementArrived(BloodElement* element);
    void UpdateBloodElement();

    bool IsOnScreen() const;

    static const Tables::Monster Unknown;  // the row for unknown ids: no health, no speed, no tree

    const Tables::Monster* m_MonsterConfig = &Unknown;
    Engine::Ref<Engine::NavAgent> m_NavMeshAgent;
    Engine::Ref<Engine::TreeOwner> m_BehaviourTreeOwner;
    Birth m_Logic;  // the monster's behaviour tree, kept loaded until the monster is destroyed
    bool m_Elite = false;
    float m_ShieldHp = 0;
    bool m_HasBloodElement = false;  // the health bar has been requested
    Engine::Lease<BloodElement> m_BloodElement;
};

}  // namespace Ashvane
