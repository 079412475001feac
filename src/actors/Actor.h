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

// A fighter: the hero or a monster. Actors don't move by themselves: the player's controller or a behaviour tree moves
// them.
//
//     Born -> birth -> alive -> ForceDie -> death -> a life left: Relive -> alive
//                                                 -> none left:   OnRealDead
//
// Birth, death and relive each hold the tag of that name, and end with their animation.
class Actor : public Engine::Component, public IDamageTaker, public IDamageMaker, public IDamageCreator {
public:
    // The loading behaviour tree of a monster; empty for other actors.
    using Birth = Engine::Request<Engine::TreeAsset>;

    Actor();
    ~Actor() override;

    NiceDelegate<> OnBornBegin, OnBornEnd;
    NiceDelegate<Actor&, bool> OnDeadAnimationBegin;  // true: the kill counts for the slow motion
    NiceDelegate<Actor&> OnDeadAnimationEnd;
    NiceDelegate<Actor&> OnRealDead;                 // raised when no life is left
    NiceDelegate<const DamageResult&> OnMakeDamage;  // raised before the target's mitigation is subtracted
    // `Before`: also for hits that do no damage.
    NiceDelegate<const DamageResult&> OnTakeDamageBefore, OnTakeDamageAfter;
    NiceDelegate<const DamageResult&> OnHurtBegin;
    NiceDelegate<> OnHurtEnd;
    NiceDelegate<> OnReBornBegin, OnReBornEnd;

    std::vector<Engine::Ref<Engine::Material>> Materials;  // copies that belong to this actor alone

    // Available from `OnWake` on.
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

    virtual Engine::NavFilter NavMeshQueryFilter() const = 0;  // where the actor can walk
    Tables::BodyType BodyType() const override = 0;
    virtual float BodyMass() const = 0;
    float RetreatCoefficient() const;  // the factor for the damage of collisions in this chapter

    // Tags are counted: each `AddTag` needs a `RemoveTag`.
    void AddTag(Ashvane::ActorTag tag) { m_ActorTag.AddTag(tag); }
    void RemoveTag(Ashvane::ActorTag tag) { m_ActorTag.RemoveTag(tag); }
    bool HasAllTag(Ashvane::ActorTag tag) const { return m_ActorTag.HasAllTag(tag); }
    bool HasAnyTag(Ashvane::ActorTag tag) const { return m_ActorTag.HasAnyTag(tag); }
    Ashvane::ActorTag ActorTag() const { return m_ActorTag; }

    Engine::Vector3 Position() const override;
    void SetPosition(Engine::Vector3 position);  // also ends a slide of `DashAgent`
    Engine::Quaternion Rotation() const;
    void SetRotation(Engine::Quaternion rotation);
    Engine::Vector3 Forward() const;
    void SetForward(Engine::Vector3 forward);
    void TranslatePosition(Engine::Vector3 delta) override;
    void TranslateRotation(Engine::Quaternion delta);
    void EnableRootMotion() { m_EnableRootMotion++; }  // counted: each call needs a `DisableRootMotion`
    void DisableRootMotion() { m_EnableRootMotion--; }

    // Moves the actor by one frame's distance and turns it. The animation speed blends between standing, walking and
    // running.
    void Move(Engine::Vector3 movement, float animationSpeed);
    void SetMoveAnimationSpeed(float animationSpeed);
    void StopMove() { SetMoveAnimationSpeed(0); }
    void Retreat(IDamageMaker* damageMaker, Engine::Vector3 direction, float speed);  // knocks the actor back

    void ShowSpeedLine(Engine::Vector3 direction, float intensity);
    void HideSpeedLine() { ShowSpeedLine({}, 0); }
    void EnableRenderer() { ShowRenderers(true); }
    void DisableRenderer() { ShowRenderers(false); }

    virtual Birth Born(Engine::Vector3 position, std::optional<float> EularY = {}, bool reborn = false,
                       bool unlock = false);
    // Permanently; an actor whose health drops to 0 by this dies.
    void AddToAttribute(AttributeType attribute, float addition);
    virtual void ForceDie(bool triggerComboKill);  // kills at any health; does nothing when the actor is dying already
    void Relive();
    virtual void Clear();  // resets the actor and removes its abilities

    int Layer() const override;
    float Radius() const override;
    Engine::Vector3 HitPosition() const override;
    // Has health left: false from the fatal hit until the actor has risen again.
    bool IsAlive() const { return m_Attribute.GetValue(AttributeType::CurrentHealth) > 0; }
    // True from the beginning of the death until the actor rises or is born again. A rising actor has no health yet.
    bool IsDead() const { return m_Dead; }
    bool CanTakeDamage(DamageResult& result) override;
    void TakeDamage(DamageResult& result) override;
    bool CanMakeDamage() const override { return IsAlive(); }
    void MadeDamage(const DamageResult& result) override { OnMakeDamage.Invoke(result); }

protected:
    bool m_Dead = false;

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnRootMotion(Engine::Vector3 deltaPosition, Engine::Quaternion deltaRotation) override;
    void OnClipEvent(std::string_view name) override;

    // The steps of a hit, called by `TakeDamage`.
    virtual bool CanProcessDamage(DamageResult& result);
    virtual void ProcessDamage(DamageResult& result);
    virtual void ProcessToHurt(const DamageResult& result);
    virtual void ProcessToRetreat(const DamageResult& result);
    virtual void ProcessToDie(const DamageResult& result);

    // Birth, death and relive hold a tag each, until their end or the next birth.
    void HoldLifeTag(Ashvane::ActorTag tag);
    void DropLifeTag(Ashvane::ActorTag tag);
    void BeginLife();  // ends the birth, death or relive that was still going on
    void FillLife();   // fills up health and lives
    // Called when the animations end.
    virtual void Internal_OnDeadEnd();
    virtual void Internal_OnBornEnd();
    void Internal_OnHurtEnd() { OnHurtEnd.Invoke(); }
    void Internal_OnReliveEnd();

public:
    virtual void Internal_OnRealDead();  // called when no life is left, or when the player declines to rise again

private:
    DESCRIBED(Actor);

    void ShowRenderers(bool shown);

    Engine::Ref<ActorConfiguration> m_Configuration;
    Ashvane::SlotPoint m_SlotPoint;

    ActorTagSet m_ActorTag;
    int m_LifeTags = 0;          // how many tags of birth, death and relive are held
    int m_EnableRootMotion = 0;  // how many callers have enabled root motion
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
