#include "combat/bullets/emission/BulletVolley.h"

#include <algorithm>
#include <cmath>

#include "combat/BulletSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/TimeDefine.h"
#include "engine/base/Random.h"

namespace Ashvane {

namespace {

// The heading of a bullet in a fan, in degrees from its middle. `side` goes from -1 to 1. Fans up to 180 degrees are
// denser at their edges, because skills are tuned to the gaps of a rotation that is interpolated between both edges.
float HeadingInFan(float fan, float side) {
    if (fan > 180) return fan / 2 * side;
    return 2 * std::atan(side * std::tan(fan / 4 * Engine::DegreesToRadians)) * Engine::RadiansToDegrees;
}

}  // namespace

BulletVolley::BulletVolley(IDamageMaker& maker, const BulletLocator& locator, const BulletOrder& order,
                           const BulletEmitter& emitter)
    : m_Maker(&maker), m_Locator(&locator), m_Order(order), m_Emitter(emitter) {
    const Engine::Transform &target = *emitter.Target, &creator = *emitter.Creator;
    m_Start.Position = target.Position();
    m_Start.Rotation =
        &target == &creator ? creator.Rotation() : Engine::LookRotation(target.Position() - creator.Position());
}

Engine::Routine BulletVolley::Run(BulletVolley volley) {
    const BulletEmitter& emitter = volley.m_Emitter;
    if (emitter.EmitDelay > 0) co_yield TimeDefine::GetSeconds(emitter.EmitDelay);
    const int emissions = volley.DrawEmissions();
    for (int i = 0; i < emissions && volley.m_Maker; i++) {
        co_yield Engine::Wait::For(volley.EmitOnce());
        if (emitter.EmitInterval > 0) co_yield TimeDefine::GetSeconds(emitter.EmitInterval);
    }
}

int BulletVolley::DrawEmissions() const {
    int emissions = m_Emitter.EmitCount;
    for (int i = 0; m_Emitter.EmitMultiplicity > 0 && i < m_Emitter.EmitCount; i++) {
        if (Engine::Random::Float(0, 1) <= m_Emitter.EmitMultiplicity) emissions++;
    }
    return emissions;
}

Engine::Routine BulletVolley::EmitOnce() {
    const bool isFan = m_Emitter.EmitMode == BulletEmitMode::Scattering && m_Emitter.EmitScatteringCount >= 2 &&
                       m_Emitter.EmitScatteringAngle > BulletEmitter::ValidEmitScatteringAngle;
    const int points = m_Emitter.EmitMode == BulletEmitMode::ManyPoint ? DrawPoints() : 0;
    if (points > 0) {
        co_yield Engine::Wait::For(EmitPoints(points));
    } else if (isFan) {
        co_yield Engine::Wait::For(EmitFan());
    } else {
        Emit(Locate(m_Start.Rotation));
    }
}

int BulletVolley::DrawPoints() const {
    const auto& choices = m_Emitter.EmitManyPointCount;
    if (choices.empty()) return 0;
    const float drawn = Engine::Random::Float(0, 1);
    float sum = 0, count = 0;
    for (std::size_t i = 0; i < choices.size() && drawn >= sum; i++) {
        count = choices[i].x;
        sum += choices[i].y;
    }
    return int(count);
}

// Emits bullets at `count` of the authored points. All points have the same chance and are used in their order.
Engine::Routine BulletVolley::EmitPoints(int count) {
    const Pose pose = Locate(m_Start.Rotation);
    const auto points = m_Emitter.EmitManyPoints;
    const int all = int(points.size()), wanted = std::min(count, all);
    for (int i = 0, taken = 0; i < all && taken < wanted && m_Maker; i++) {
        if (Engine::Random::Float(0, 1) > float(wanted - taken) / float(all - i)) continue;
        taken++;
        Emit({pose.Position + pose.Rotation * points[i], pose.Rotation});
        if (m_Emitter.EmitManyPointTimeSpan > 0) co_yield TimeDefine::GetSeconds(m_Emitter.EmitManyPointTimeSpan);
    }
}

Engine::Routine BulletVolley::EmitFan() {
    const int count = m_Emitter.EmitScatteringCount;
    for (int i = 0; i < count && m_Maker; i++) {
        const float heading = HeadingInFan(m_Emitter.EmitScatteringAngle, 2 * float(i) / float(count - 1) - 1);
        Emit(Locate(Engine::AngleAxis(heading, {0, 1, 0}) * m_Start.Rotation));
        if (m_Emitter.EmitScatteringTimeSpan > 0) co_yield TimeDefine::GetSeconds(m_Emitter.EmitScatteringTimeSpan);
    }
}

Engine::Vector3 BulletVolley::BasePosition() const {
    return m_Emitter.EmmitFollow && m_Emitter.Target ? m_Emitter.Target->Position() : m_Start.Position;
}

BulletVolley::Pose BulletVolley::Locate(Engine::Quaternion rotation) const {
    Pose pose{BasePosition(), rotation};
    m_Locator->Locate(*m_Maker, m_Order.TargetFilter, pose.Position, pose.Rotation);
    return pose;
}

void BulletVolley::Emit(const Pose& pose) {
    Engine::Transform* const followed = m_Emitter.FollowTarget ? m_Emitter.Target.Get() : nullptr;
    SystemController::BulletSystem->EmitBullet(*m_Maker, pose.Position, pose.Rotation, m_Order, followed);
}

}  // namespace Ashvane
