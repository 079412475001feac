#include "core/time/TransformFollower.h"

#include "core/pools/ObjectPool.h"
#include "core/time/Followers.h"

namespace Ashvane {

namespace {

Engine::Vector3 Times(Engine::Vector3 a, Engine::Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }

}  // namespace

TransformFollower* TransformFollower::Begin(Engine::Transform* follower, Engine::Transform* target,
                                            const Params& params) {
    const Mode mode = params.UpdateMode.value_or(Mode::All);
    if (follower == nullptr || target == nullptr || mode == Mode::None) return nullptr;
    Stop(follower);
    TransformFollower& record = ObjectPool<TransformFollower>::Get();
    record.m_ID = follower->InstanceId();
    record.m_Follower = follower;
    record.m_Target = target;
    record.m_LocalPosition = params.LocalPosition.value_or(Engine::Vector3());
    record.m_LocalRotation = params.LocalRotation.value_or(Engine::Quaternion());
    record.m_LocalScale = params.LocalScale.value_or(Engine::Vector3{1, 1, 1});
    record.m_Rate = params.UpdateRate.value_or(Rate::LateUpdate);
    record.m_Mode = mode;
    record.Begin();
    return &record;
}

void TransformFollower::Begin() {
    Engine::PerWorld<Followers>().Add(*this);
    const Engine::Transform& target = *m_Target;
    m_Follower->SetPose(Has(Mode::Position) ? target.Position() + m_LocalPosition : m_LocalPosition,
                        Has(Mode::Rotation) ? target.Rotation() * m_LocalRotation : m_LocalRotation);
    m_Follower->SetLocalScale(Has(Mode::Scale) ? Times(target.WorldScale(), m_LocalScale) : m_LocalScale);
}

void TransformFollower::SetUpdateRate(Rate rate) {
    if (!m_Follower || !m_Target) return;  // the record ends in its next pass
    Engine::PerWorld<Followers>().Remove(*this);
    m_Rate = rate;
    Begin();
}

void TransformFollower::Stop(Engine::Transform* follower) {
    if (follower == nullptr) return;
    if (TransformFollower* const record = Engine::PerWorld<Followers>().Of(*follower)) record->Stop();
}

void TransformFollower::Stop() {
    Engine::PerWorld<Followers>().Remove(*this);
    ObjectPool<TransformFollower>::Release(this);
}

void TransformFollower::UpdateTransform() {
    Engine::Transform* const follower = m_Follower.Get();
    const Engine::Transform* const target = m_Target.Get();
    if (follower == nullptr || target == nullptr) return Stop();
    if (Has(Mode::Position)) {
        const Engine::Vector3 position = target->Position() + m_LocalPosition;
        if (!(follower->Position() == position)) follower->SetPosition(position);
    }
    if (Has(Mode::Rotation)) {
        const Engine::Quaternion rotation = target->Rotation() * m_LocalRotation;
        if (!(follower->Rotation() == rotation)) follower->SetRotation(rotation);
    }
    if (Has(Mode::Scale)) {
        const Engine::Vector3 scale = Times(target->WorldScale(), m_LocalScale);
        if (!(follower->LocalScale() == scale)) follower->SetLocalScale(scale);
    }
}

}  // namespace Ashvane
