#pragma once

namespace Ashvane {

// Times the trailing part of a health bar: lost health stays visible for a moment, then it shrinks.
class BarTrail {
public:
    explicit BarTrail(float followSpeed) : m_FollowSpeed(followSpeed) {}  // parts of the bar per second

    // Called at each change of the health. A trail that is already shrinking doesn't stop again.
    void OnHealthChanged(bool caughtUp) {
        if (m_LeftFollowTime > 0 || caughtUp) m_LeftFollowTime = LeftFollowMaxTime;
    }
    // Called once per frame. Returns the part of the bar by which the trail may shrink.
    float Step(float delta) {
        if (m_LeftFollowTime <= 0) return m_FollowSpeed * delta;
        m_LeftFollowTime -= delta;
        return 0;
    }

private:
    static constexpr float LeftFollowMaxTime = 0.3f;  // seconds

    float m_FollowSpeed;
    float m_LeftFollowTime = 0;  // seconds until the trail begins to shrink
};

}  // namespace Ashvane
