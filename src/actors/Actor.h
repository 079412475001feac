#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "abilities/Fwd.h"
#include "actors/ActorTagSet.h"
#include "actors/AttributeProperty.h"
#include "actors/Fwd.h"
#include "actors/LocomotionProperty.h"
#include "actors/SlotPoint.h"
#include "combat/Fwd.h"
#include "combat/damage/DamageResult.h"
#include "core/events/NiceDelegate.h"
#include "engine/assets/Request.h"
#include "engine/behaviour/Fwd.h"
#include "engine/navigation/Fwd.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "ui/Fwd.h"

namespace Ashvane {

// A creature that fights: the hero or a monster. It moves nothing by itself: his player or its behaviour tree do.
//
//     Born -> birth -> alive -> ForceDie -> death -> a life left: Relive -> alive
//                                                 -> none left:   OnRealDead
//
// Birth, death and relive each hold a tag of that name, and end with their animation.
class Actor : public Engine::Component, public IDamageTaker, public IDamageMaker, public IDamageCreator {
public:
    using Birth = Engine::Request<Engine::TreeAsset>;  // what a monster still waits for; empty for others

    Actor();
    ~Actor() override;

    NiceDelegate<> OnBornBegin, OnBornEnd;
    NiceDelegate<Actor&, bool> OnDeadAnimationBegin;  // true: the kill counts for the slow motion
    NiceDelegate<Actor&> OnDeadAnimationEnd;
    NiceDelegate<Actor&> OnRealDead;                                          // no life is left
    NiceDelegate<const DamageResult&> OnMakeDamage;                           // before the other one's armour
    NiceDelegate<const DamageResult&> OnTakeDamageBefore, OnTakeDamageAfter;  // before: also when it then does nothing
    NiceDelegate<const DamageResult&> OnHurtBegin;
    NiceDelegate<> OnHurtEnd;
    NiceDelegate<> OnReBornBegin, OnReBornEnd;

    std::vector<Engine::Ref<Engine::Material>> Materials;  // of his figure, his own

    // What he consists of, from his waking on.
    LocomotionProperty& Locomotion() { return m_Locomotion; }
    AttributeProperty& Attribute() { return m_Attribute; }
    const AttributeProperty& Attribute() const { return m_Attribute; }
    AnimatorDirector& Animator() const { return *m_Animator; }
    Ashvane::DamageCanvas& DamageCanvas() const { return *m_DamageCanvas; }
    Ashvane::AbilityDirector& AbilityDirector() const { return *m_AbilityDirector; }
    Ashvane::BuffDirector& BuffDirector() const { return *m_BuffDirector; }
    Ashvane::SkillDirector& SkillDirector() const { return *m_SkillDirector; }
    Ashvane::FlashDirector& FlashDirector() const { return *m_FlashDirector; }
    const ActorConfiguration& Configuration() const { return *m_Configuration; }
    const Ashvane::SlotPoint& SlotPoint() const { return m_SlotPoint; }
    Engine::CharacterController& CharacterController() const { return *m_CharacterController; }

    virtual Engine::NavFilter NavMeshQueryFilter() const = 0;  // where he can walk
    Tables::BodyType BodyType() const override = 0;
    virtual float BodyMass() const = 0;
    float RetreatCoefficient() const;  // of the damage that collisions do in this chapter

    // Tags are counted: each that is added is removed again.
    void AddTag(Ashvane::ActorTag tag) { m_ActorTag.AddTag(tag); }
    void RemoveTag(Ashvane::ActorTag tag) { m_ActorTag.RemoveTag(tag); }
    bool HasAllTag(Ashvane::ActorTag tag) const { return m_ActorTag.HasAllTag(tag); }
    bool HasAnyTag(Ashvane::ActorTag tag) const { return m_ActorTag.HasAnyTag(tag); }
    Ashvane::ActorTag ActorTag() const { return m_ActorTag; }

    Engine::Vector3 Position() const override;
    void SetPosition(Engine::Vector3 position);  // ends a slide
    Engine::Quaternion Rotation() const;
    void SetRotation(Engine::Quaternion rotation);
    Engine::Vector3 Forward() const;
    void SetForward(Engine::Vector3 forward);
    void TranslatePosition(Engine::Vector3 delta) override;
    void TranslateRotation(Engine::Quaternion delta);
    void EnableRootMotion() { m_EnableRootMotion++; }  // each needs its end
    void DisableRootMotion() { m_EnableRootMotion--; }

    // One frame's way, which also turns him. The animation speed chooses between standing, walking and running.
    void Move(Engine::Vector3 movement, float animationSpeed);
    void SetMoveAnimationSpeed(float animationSpeed);
    void StopMove() { SetMoveAnimationSpeed(0); }
    void Retreat(IDamageMaker* damageMaker, Engine::Vector3 direction, float speed);  // knocks him back

    void ShowSpeedLine(Engine::Vector3 direction, float intensity);
    void HideSpeedLine() { ShowSpeedLine({}, 0); }
    void EnableRenderer() { ShowRenderers(true); }
    void DisableRenderer() { ShowRenderers(false); }

    virtual Birth Born(Engine::Vector3 position, std::optional<float> EularY = {}, bool reborn = false,
                       bool unlock = false);
    void AddToAttribute(AttributeType attribute, float addition);  // for good; an actor who pays all his health dies
    virtual void ForceDie(bool triggerComboKill);  // whatever his health; nothing when he is dying already
    void Relive();
    virtual void Clear();  // as new, without abilities

    int Layer() const override;
    float Radius() const override;
    Engine::Vector3 HitPosition() const override;
    bool CanTakeDamage(DamageResult& result) override;
    void TakeDamage(DamageResult& result) override;
    bool CanMakeDamage() const override;
    void MadeDamage(const DamageResult& result) override { OnMakeDamage.Invoke(result); }

protected:
    bool m_Dead = false;  // from the beginning of his death until he rises or is born again

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnRootMotion(Engine::Vector3 deltaPosition, Engine::Quaternion deltaRotation) override;
    void OnClipEvent(std::string_view name) override;

    // The steps of a hit.
    virtual bool CanProcessDamage(DamageResult& result);
    virtual void ProcessDamage(DamageResult& result);
    virtual void ProcessToHurt(const DamageResult& result);
    virtual void ProcessToRetreat(const DamageResult& result);
    virtual void ProcessToDie(const DamageResult& result);

    // Birth, death and relive hold a tag each, which ends with them or with the life.
    void HoldLifeTag(Ashvane::ActorTag tag);
    void DropLifeTag(Ashvane::ActorTag tag);
    void BeginLife();  // whatever the last one was in the middle of is over
    void FillLife();   // health, and how often he may rise again
    // Their animations have ended.
    virtual void Internal_OnDeadEnd();
    virtual void Internal_OnBornEnd();
    void Internal_OnHurtEnd() { OnHurtEnd.Invoke(); }
    void Internal_OnReliveEnd();

public:
    virtual void Internal_OnRealDead();  // he has no life left, or doesn't want it

private:
    DESCRIBED(Actor);

    void ShowRenderers(bool shown);

    Engine::Ref<ActorConfiguration> m_Configuration;
    Ashvane::SlotPoint m_SlotPoint;

    ActorTagSet m_ActorTag;
    int m_LifeTags = 0;          // of birth, death and relive: those that are held
    int m_EnableRootMotion = 0;  // requests that are open
    std::vector<Engine::Ref<Engine::Renderer>> m_Renderers;
    Engine::Ref<Engine::CharacterController> m_CharacterController;
    LocomotionProperty m_Locomotion;
    AttributeProperty m_Attribute;
    std::unique_ptr<AnimatorDirector> m_Animator;
    std::unique_ptr<Ashvane::DamageCanvas> m_DamageCanvas;
    std::unique_ptr<Ashvane::AbilityDirector> m_AbilityDirector;
    std::unique_ptr<Ashvane::BuffDirector> m_BuffDirector;
    std::unique_ptr<Ashvane::SkillDirector> m_SkillDirector;
    std::unique_ptr<Ashvane::FlashDirector> m_FlashDirector;
};

}  // namespace Ashvane
