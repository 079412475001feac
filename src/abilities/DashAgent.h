#pragma once

#include "actors/Fwd.h"
#include "core/pools/IPoolDisposable.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Slides an actor over the ground in a straight line, whatever makes him: the hero's dash, the step of a cut, the
// charge of a monster. Each actor has one while he slides.
class DashAgent : public Engine::Tracked, public IPoolDisposable {
public:
    struct Way {
        Engine::Vector3 Direction;
        float Distance = 0;                   // metres over the ground
        float Duration = 0;                   // seconds
        bool CrossCollider = false;           // he gets behind what is in the way, if there is ground
        bool StopWhenCastOtherActor = false;  // whom he meets he doesn't pass
        bool IsDashing = false;               // it is a dash, which takes the place of what moves him now
        const Engine::Curve& SpeedLine;       // how much he blurs, over the normalized time
    };

    static constexpr float DashFixMultiplier = 2;  // of the distance: as far he may get to be behind something

    static void Begin(Actor& actor, const Way& way);  // nothing while he slides, unless it is a dash
    static void Stop(const Actor& actor);             // where he is

    void Dispose() override { m_Actor = nullptr; }

private:
    friend class DashAgents;

    static Engine::Vector3 FindEnd(const Actor& actor, const Way& way);
    void Start(Actor& actor, const Way& way);
    bool Update();  // false: it is over
    Engine::Vector3 StopAtOthers(Engine::Vector3 next);
    void End();

    Engine::Ref<Actor> m_Actor;
    Engine::Vector3 m_StartPosition, m_EndPosition;
    Engine::Vector3 m_Direction;        // from one to the other; zero when he can't move
    float m_Timer = 0, m_Duration = 0;  // seconds
    bool m_StopWhenCastOtherActor = false;
    bool m_CastAnyActor = false;  // he has met somebody, and stands there until the end
    Engine::Curve m_SpeedLine;
};

}  // namespace Ashvane
