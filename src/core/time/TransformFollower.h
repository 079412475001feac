#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Makes a transform copy another one without being its child. Followers move last in their pass. Begin and end it with
// `TransformFollowerExtension`. Records are pooled, so keep them as a `Lease`.
class TransformFollower : public Engine::Tracked {
public:
    enum class Mode { None = 0, Position = 1, Rotation = 2, PositionAndRotation = 3, Scale = 4, All = -1 };
    enum class Rate { Update, FixedUpdate, LateUpdate };

    struct Params {
        std::optional<Engine::Vector3> LocalPosition;     // an offset in world axes, which doesn't turn with the target
        std::optional<Engine::Quaternion> LocalRotation;  // applied after the target's rotation
        std::optional<Engine::Vector3> LocalScale;        // multiplied with the target's world scale
        std::optional<Rate> UpdateRate;                   // default: LateUpdate
        std::optional<Mode> UpdateMode;                   // default: All
    };

    // Ends what the follower followed before. nullptr when a transform is missing or the mode is `None`. Parts that the
    // mode leaves out are set once, to the values in `params`.
    static TransformFollower* Begin(Engine::Transform* follower, Engine::Transform* target, const Params& params = {});
    static void Stop(Engine::Transform* follower);
    void Stop();

    Engine::Transform* Follower() const { return m_Follower.Get(); }
    Engine::Transform* Target() const { return m_Target.Get(); }
    void SetTarget(Engine::Transform* target) { m_Target = target; }  // takes effect in the next pass, like the mode
    Mode UpdateMode() const { return m_Mode; }
    void SetUpdateMode(Mode mode) { m_Mode = mode; }
    Rate UpdateRate() const { return m_Rate; }
    void SetUpdateRate(Rate rate);  // also sets the follower's pose at once

private:
    friend class Followers;

    bool Has(Mode part) const { return (int(m_Mode) & int(part)) != 0; }
    void Begin();
    void UpdateTransform();

    int m_ID = 0;  // instance id of the follower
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
