#pragma once

#include <span>
#include <vector>

#include "abilities/Fwd.h"
#include "abilities/SkillAbility.h"
#include "actors/Actor.h"
#include "battle/Fwd.h"
#include "combat/Fwd.h"
#include "data/rows/Role.h"

namespace Arhive {

struct GamePlayData;

}  // namespace Arhive

namespace Ashvane {

// The hero. The role's row has the hero's values, the player's controller steers the hero.
class PlayerActor : public Actor {
public:
    PlayerActor();
    ~PlayerActor() override;

    NiceDelegate<> OnReflectDamage;

    bool CanNormalAttackByHold = false;
    std::vector<SkillAbility> NormalAttacks;  // a combo, in this order
    SkillAbility SpecialAttack, DashNormalAttack, DashSpecialAttack;

    void Initialize(int roleId);
    void ReInitialize();                                // resets the hero for a new run
    void SaveLife(Arhive::GamePlayData& record) const;  // for the next birth from the save

    // Called by wishes that replace a skill, and that restore the hero's own skill at their end.
    void ChangeSkill(Tables::SkillType skillType, Tables::GodType godType, IAbilityBehaviour& giver,
                     std::span<const int> newSkills);
    void ResetSkill(Tables::SkillType skillType);
    void SetNormalAttacks(std::span<const int> ids, Tables::GodType godType = {}, IAbilityBehaviour* giver = nullptr);

    bool Reflect(const DamageResult& result);  // false: the hit isn't reflected
    float ReflectPower() const;
    float ParryBullet() override;

    bool IsPlayer() const override { return true; }
    int RoleID() const { return m_RoleID; }
    const Tables::Role& RoleConfig() const { return *m_RoleConfig; }
    LocalPlayerController& Controller() const { return *m_Controller; }
    GodWishDirector& GodWish() const { return *m_GodWish; }
    DashDirector& Dash() const { return *m_Dash; }
    GodlikeDirector& Godlike() const { return *m_Godlike; }

    Tables::BodyMaterial Material() const override { return m_RoleConfig->Material; }
    Tables::BodyType BodyType() const override { return m_RoleConfig->BodyType; }
    float BodyMass() const override { return m_RoleConfig->BodyMass; }
    Engine::NavFilter NavMeshQueryFilter() const override;

    void TranslatePosition(Engine::Vector3 delta) override;  // keeps the hero on the navigation mesh
    // `reborn`: plays no birth animation, because the return to the hub shows how the hero rises. In a loaded run the
    // hero gets the saved health and lives, unless `reborn` or `unlock` is true.
    Birth Born(Engine::Vector3 position, std::optional<float> EularY = {}, bool reborn = false,
               bool unlock = false) override;
    void Clear() override;
    void Internal_OnRealDead() override;

protected:
    void OnWake() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnRootMotion(Engine::Vector3 deltaPosition, Engine::Quaternion deltaRotation) override;

    bool CanProcessDamage(DamageResult& result) override;
    void ProcessToHurt(const DamageResult& result) override;
    void ProcessToDie(const DamageResult& result) override;
    void Internal_OnDeadEnd() override;  // asks the player whether the hero shall rise again

private:
    void ReadConfiguration();
    void RestoreLife();
    std::optional<Engine::Vector3> FindFooting(Engine::Vector3 target) const;
    bool ReflectBySkill(const DamageResult& result);
    bool ReflectAnything(const DamageResult& result);
    bool ReflectBullet(const DamageResult& result);
    void ReflectOnto(IDamageTaker& striker, const DamageResult& result);

    int m_RoleID = 0;
    const Tables::Role* m_RoleConfig = nullptr;
    int m_NavAgentType = -1;
    std::unique_ptr<LocalPlayerController> m_Controller;
    std::unique_ptr<GodWishDirector> m_GodWish;
    std::unique_ptr<DashDirector> m_Dash;
    std::unique_ptr<GodlikeDirector> m_Godlike;
};

}  // namespace Ashvane
