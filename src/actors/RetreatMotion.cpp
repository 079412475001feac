/*
 * Pushes an actor along the ground after a hit, one fixed step per update, and deals collision
 * damage when the way is blocked. Begin fills a motion and registers its Step with MonoManager;
 * Step runs until time is up, the actor is gone or disabled, or something is met, and then Stop
 * takes the registration back. MeetActor and MeetWall shorten the step's length in turn, so the
 * actor ends at the obstacle.
 */
#include "actors/RetreatMotion.h"

#include <algorithm>

#include "actors/Actor.h"
#include "combat/DamageSystem.h"
#include "core/helpers/LayerDefine.h"
#include "core/helpers/RaycastHitPool.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "ui/DamageCanvas.h"

namespace Ashvane {

void RetreatMotion::Begin(Actor& actor, IDamageMaker* maker, Engine::Vector3 direction, float speed) {
    const float duration = Table().GetKeyValue_Global().RetreatDuration;
    // Written so that NaN is refused too. Step divides by the duration, so it must be above zero.
    if (!(duration > 0)) return;
    const auto motion = std::make_shared<RetreatMotion>();
    motion->m_Actor = &actor;
    motion->m_Maker = maker;
    motion->m_Direction = Normalize(ProjectOnPlane(direction, {0, 1, 0}));  // arrows hit above the ground
    motion->m_Speed = speed;
    motion->m_Duration = duration;
    const DamageSettings* const settings = SystemController::DamageSystem->Settings();
    motion->m_Setting =
        settings != nullptr ? settings->GetRetreatSetting(actor.BodyType()) : DamageRetreatSetting::Default();
    // Begin keeps no pointer of its own, so the registered callback has to hold the motion from
    // here on.
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&RetreatMotion::Step>(motion));
}

void RetreatMotion::Step() {
    if (m_Elapsed > m_Duration || !m_Actor || !m_Actor->ActiveAndEnabled()) return Stop();
    const float seconds = Engine::Time::FixedStep();  // one fixed step for each frame, however long the frame is
    // The curve is read at the elapsed share of the time: 0.1 s of 0.4 s reads it at 0.25.
    const float speed = m_Setting.Curve(m_Elapsed / m_Duration) * m_Speed;
    float length = seconds * speed;
    Actor* const met = MeetActor(length);
    if (met != nullptr) Collide(*met, speed);
    // The length may already be cut short by MeetActor, so a wall behind the other actor isn't
    // reached.
    const bool atWall = MeetWall(length);
    if (atWall) Collide(*m_Actor, speed);
    m_Actor->TranslatePosition(m_Direction * length);
    m_Elapsed += seconds;
    if (met != nullptr || atWall) return Stop();
    m_Actor->ShowSpeedLine(-m_Direction, speed * m_Setting.SpeedLineCoefficient);
}

void RetreatMotion::Stop() {
    if (m_Actor) m_Actor->HideSpeedLine();
    // Must bind the same method and the same object as Begin did, or the registration wouldn't be
    // found.
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&RetreatMotion::Step>(shared_from_this()));
}

Actor* RetreatMotion::MeetActor(float& length) const {
    // At the feet, the ray would pass under the rounded bodies. It begins in the middle of the actor, who touches
    // others with his surface.
    const float middle = m_Actor->CharacterController().Height / 2, radius = m_Actor->Radius();
    const int mask = LayerDefine::Monster().Mask | LayerDefine::Pillar().Mask;
    auto hits = RaycastHitPool::TinyRaycastHit();
    // The ray starts at the actor's axis, so it is longer than the step by his radius, which is
    // taken off the hit again: a hit at 1.5 with radius 0.5 leaves 1. Overlapping bodies give 0,
    // not a step backwards.
    const int count = Engine::Physics::Raycast(m_Actor->Position() + Engine::Vector3{0, middle, 0}, m_Direction,
                                               length + radius, mask, hits);
    Actor* met = nullptr;
    for (int i = 0; i < count && met == nullptr; i++) {
        const Engine::SceneObject& object = hits[i].Body->Object();
        if (object.Layer == LayerDefine::Monster().Index) met = object.Get<Actor>();
        if (met != nullptr) length = std::max(hits[i].Distance - radius, 0.0f);
    }
    // The loop ends by its condition and not by a return, so that the rented buffer is given back
    // on all paths.
    ArrayPoolRelease::Release(std::move(hits));
    return met;
}

bool RetreatMotion::MeetWall(float& length) const {
    const Engine::Vector3 from = m_Actor->Position();
    const Engine::NavFilter everywhere{.AgentType = m_Actor->NavMeshQueryFilter().AgentType};
    const Engine::NavRay way = Engine::Navigation::Raycast(from, from + m_Direction * length, everywhere);
    const bool atWall = way.Stopped && way.Began;
    if (atWall) length = way.Distance;
    return atWall;
}

void RetreatMotion::Collide(Actor& hurt, float speed) const {
    hurt.DamageCanvas().ShowEffect(DamageCanvas::EffectType::Collide);
    // The maker may disappear while the motion runs; then the effect still shows, but no damage is
    // dealt.
    if (!m_Maker) return;
    const auto* const striker = dynamic_cast<const Actor*>(m_Maker.Get());
    const float power = striker != nullptr ? 1 + striker->Attribute().GetValue(AttributeType::RetreatPower) : 1;
    DamageInfo info{{.DamageType = DamageType::Retreat, .PowerToPlayer = 0}};
    info.DamageCreator = m_Actor.Get();
    info.DamageMaterial = DamageMaterial::Retreat;
    // With power 1.25, mass 2, speed 5 and coefficient 1 the product is 12.5, which half-to-even
    // rounding makes 12.
    info.Damage = Engine::RoundHalfEven(power * (m_Actor->BodyMass() * speed * m_Actor->RetreatCoefficient()));
    info.SourcePosition = m_Actor->Position();
    DamageSystem::ApplyDamage(*m_Maker, hurt, info);
}

}  // namespace Ashvane
