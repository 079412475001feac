/*
 * Assembles a fighter from its scene object and moves, turns and shows it. OnWake creates the
 * animator and the directors on which the other methods rely, so it has to run first. OnEnable and
 * OnDisable pair up around the listeners that tell the actor when its birth, death, hurt and
 * relive animations are over. Movement by Move and by root motion both goes through
 * TranslatePosition, while SetPosition is for jumps.
 */
#include "actors/Actor.h"

#include "abilities/AbilityDirector.h"
#include "abilities/BuffDirector.h"
#include "abilities/DashAgent.h"
#include "abilities/SkillDirector.h"
#include "actors/ActorConfiguration.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/FlashDirector.h"
#include "actors/PlayerActor.h"
#include "engine/animation/Animator.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/Time.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/SkinnedRenderer.h"
#include "engine/scene/SceneObject.h"
#include "ui/DamageCanvas.h"

namespace Ashvane {

using AnimationDefinition::Parameter;
using AnimationDefinition::State;

// Constructor and destructor are defined here because the unique_ptr members point to types that
// the header knows only by forward declaration; destroying them needs the complete types.
Actor::Actor() = default;
Actor::~Actor() = default;

void Actor::OnWake() {
    for (Engine::Renderer* renderer : Object().Below<Engine::Renderer>(true)) m_Renderers.emplace_back(renderer);
    // An actor whose file can't be read has no sounds.
    if (!m_Configuration) m_Configuration = &Engine::PerWorld<ActorConfiguration>();
    m_CharacterController = Object().Get<Engine::CharacterController>();
    m_Animator = std::make_unique<AnimatorDirector>(*Object().Get<Engine::Animator>());
    // The cast works here because the object is fully constructed; in the constructor of Actor it
    // would yield null even for a player.
    const bool isPlayer = dynamic_cast<PlayerActor*>(this) != nullptr;
    m_DamageCanvas = std::make_unique<Ashvane::DamageCanvas>(m_SlotPoint, isPlayer, *this);
    m_AbilityDirector = std::make_unique<Ashvane::AbilityDirector>(*this);
    m_BuffDirector = std::make_unique<Ashvane::BuffDirector>(*this);
    m_SkillDirector = std::make_unique<Ashvane::SkillDirector>(*this);
    m_FlashDirector = std::make_unique<Ashvane::FlashDirector>(*this);
    // Needs the controller fetched above, so it can't move ahead of that line.
    m_SlotPoint.SetCharacterController(*m_CharacterController);
    for (Engine::SkinnedRenderer* renderer : Object().Below<Engine::SkinnedRenderer>()) {
        // Collected once, so that ShowSpeedLine can write to the materials of all these renderers
        // without searching the object again.
        for (const auto& material : renderer->Materials()) Materials.push_back(material);
    }
}

void Actor::OnEnable() {
    m_Animator->Initialize();
    // The listeners are bound to member functions of which some are virtual, so a derived actor's
    // override runs when the state ends.
    m_Animator->AddStateExitListener(State::Born, Engine::Bind<&Actor::Internal_OnBornEnd>(*this));
    m_Animator->AddStateExitListener(State::Death, Engine::Bind<&Actor::Internal_OnDeadEnd>(*this));
    m_Animator->AddStateExitListener(State::Hurt, Engine::Bind<&Actor::Internal_OnHurtEnd>(*this));
    m_Animator->AddStateExitListener(State::Relive, Engine::Bind<&Actor::Internal_OnReliveEnd>(*this));
}

void Actor::OnDisable() {
    DashAgent::Stop(*this);
    // With the listeners removed below, no animation end would come to drop the tag of an
    // unfinished birth, death or relive, so all tags go now.
    m_ActorTag.Clear();
    m_LifeTags = 0;
    m_Animator->RemoveStateExitListener(State::Born, Engine::Bind<&Actor::Internal_OnBornEnd>(*this));
    m_Animator->RemoveStateExitListener(State::Death, Engine::Bind<&Actor::Internal_OnDeadEnd>(*this));
    m_Animator->RemoveStateExitListener(State::Hurt, Engine::Bind<&Actor::Internal_OnHurtEnd>(*this));
    m_Animator->RemoveStateExitListener(State::Relive, Engine::Bind<&Actor::Internal_OnReliveEnd>(*this));
}

// After a real death this can be the second call of Destroy, as Internal_OnRealDead makes one too.
void Actor::OnDestroy() { m_AbilityDirector->Destroy(); }

int Actor::Layer() const { return Object().Layer; }
float Actor::Radius() const { return m_CharacterController->Radius; }
Engine::Vector3 Actor::HitPosition() const { return m_SlotPoint.GetClosestPointToCamera(TransformSlot::HitPosition); }

Engine::Vector3 Actor::Position() const { return GetTransform().Position(); }
void Actor::SetPosition(Engine::Vector3 position) {
    // A slide still going on would carry the actor away from the new place. TranslatePosition
    // doesn't stop it, so ordinary steps leave a slide alone.
    DashAgent::Stop(*this);
    GetTransform().SetPosition(position);
}
Engine::Quaternion Actor::Rotation() const { return GetTransform().Rotation(); }
void Actor::SetRotation(Engine::Quaternion rotation) { GetTransform().SetRotation(rotation); }
Engine::Vector3 Actor::Forward() const { return GetTransform().Forward(); }
void Actor::SetForward(Engine::Vector3 forward) { GetTransform().SetForward(forward); }
void Actor::TranslatePosition(Engine::Vector3 delta) { GetTransform().Translate(delta); }
void Actor::TranslateRotation(Engine::Quaternion delta) { SetRotation(Rotation() * delta); }

void Actor::OnRootMotion(Engine::Vector3 deltaPosition, Engine::Quaternion deltaRotation) {
    // Two enabling calls and one disabling call leave 1, so root motion goes on until the last
    // caller has disabled it.
    if (m_EnableRootMotion <= 0) return;
    TranslatePosition(deltaPosition);
    TranslateRotation(deltaRotation);
}

void Actor::OnClipEvent(std::string_view name) {
    // The names must match the events in the animation clips exactly; other events are ignored.
    if (name == "LeftFoot") m_Configuration->PlayLeftFoot(*this);
    if (name == "RightFoot") m_Configuration->PlayRightFoot(*this);
}

void Actor::Move(Engine::Vector3 movement, float animationSpeed) {
    // Stopping also lets the animation fall back to standing; a plain return would leave it
    // walking on the spot.
    if (HasAnyTag(ActorTag::Unmovable) || movement == Engine::Vector3()) return StopMove();
    // Scaled by the animator's speed, so that steps and animation slow down together: at speed 0.5
    // a movement of 0.2 becomes 0.1.
    TranslatePosition(movement * m_Animator->Animator().Speed());
    SetMoveAnimationSpeed(animationSpeed);
    // The height is left out, so that the actor stays upright when it moves up or down a slope.
    const Engine::Quaternion target = Engine::LookRotation({movement.x, 0, movement.z});
    // Turns by a limited amount per frame: a rotation speed of 600 and a frame of 0.02 s allow 12
    // at most.
    SetRotation(RotateTowards(Rotation(), target, Engine::Time::Delta() * m_Locomotion.RotationSpeed()));
}

void Actor::SetMoveAnimationSpeed(float animationSpeed) {
    m_Animator->SmoothSetFloat(Parameter::MovementSpeed, animationSpeed, 0.1f);
}

void Actor::ShowSpeedLine(Engine::Vector3 direction, float intensity) {
    static constexpr int Direction = Engine::NameHash("_Direction");
    for (const auto& material : Materials) {
        // Direction and intensity share one vector, with the intensity in the last component;
        // HideSpeedLine sends zeros in all four.
        if (material) material->Set(Direction, Engine::Vector4{direction.x, direction.y, direction.z, intensity});
    }
}

void Actor::ShowRenderers(bool shown) {
    for (const auto& renderer : m_Renderers) {
        if (renderer) renderer->SetEnabled(shown);
    }
}

// m_Dead keeps its value here; FillLife resets it at the next birth.
void Actor::Clear() {
    m_ActorTag.Clear();
    m_LifeTags = 0;
    m_Attribute.Clear();
    m_AbilityDirector->Clear();
    m_BuffDirector->Clear();
    m_SkillDirector->Clear();
    m_DamageCanvas->Clear();
    m_Animator->Clear();
}

}  // namespace Ashvane
