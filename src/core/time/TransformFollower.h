#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Makes one transform copy another without being its child. Followers move after everybody else in their pass.
// Begin and end it with `TransformFollowerExtension`; records are pooled, so keep them as a `Lease`.
class TransformFollower : public Engine::Tracked {
public:
    enum class Mode { None = 0, Position = 1, Rotation = 2, PositionAndRotation = 3, Scale = 4, All = -1 };
    enum class Rate { Update, FixedUpdate, LateUpdate };

    struct Params {
        std::optional<Engine::Vector3> LocalPosition;     // added in the world, not turned with the target
        std::optional<Engine::Quaternion> LocalRotation;  // after the target's
        std::optional<Engine::Vector3> LocalScale;        // times the target's in the world
        std::optional<Rate> UpdateRate;                   // LateUpdate
        std::optional<Mode> UpdateMode;                   // All
    };

    // Replaces what the follower followed before. None when either side is missing or there is nothing to copy. What
    // the mode leaves out is set once, to the given value itself.
    static TransformFollower* Begin(Engine::Transform* follower, Engine::Transform* target, const Params& params = {});
    static void Stop(Engine::Transform* follower);
    void Stop();

    Engine::Transform* Follower() const { return m_Follower.Get(); }
    Engine::Transform* Target() const { return m_Target.Get(); }
    void SetTarget(Engine::Transform* target) { m_Target = target; }  // from the next pass on, like the mode
    Mode UpdateMode() const { return m_Mode; }
    void SetUpdateMode(Mode mode) { m_Mode = mode; }
    Rate UpdateRate() const { return m_Rate; }
    void SetUpdateRate(Rate rate);  // sets the follower's pose

private:
    friend class Followers;

    bool Has(Mode part) const { return (int(m_Mode) & int(part)) != 0; }
    void Begin();
    void UpdateTransform();

    int m_ID = 0;  // the follower's own
    Engine::Ref<Engine::Transform> m_Follower, m_Target;
    Engine::Vector3 m_LocalPosition, m_LocalScale;
    Engine::Quaternion m_LocalRotation;
    Rate m_Rate = Rate::LateUpdate;
    Mode m_Mode = Mode::All;
};

class TransformFollowerExtension {
public:
    static TransformFollower* Follow(Engine::Transform* follower, Engine::Transform* target,
                                     const TransformFollower::Params& params = {}) {
        return TransformFollower::Begin(follower, target, params);
    }
    static void StopFollow(Engine::Transform* follower) { TransformFollower::Stop(follower); }
};

}  // namespace Ashvane
