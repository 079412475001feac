#pragma once

#include "actors/Fwd.h"
#include "core/pools/IPoolDisposable.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Moves an actor over the ground in a straight line: the hero's dash, the step of a slash, the charge of a monster.
// Each sliding actor has one agent.
class DashAgent : public Engine::Tracked, public IPoolDisposable {
public:
    struct Way {
        Engine::Vector3 Direction;
        float Distance = 0;                   // metres over the ground
        float Duration = 0;                   // seconds
        bool CrossCollider = false;           // the actor passes obstacles when there is ground behind them
        bool StopWhenCastOtherActor = false;  // the actor stops at the first other actor
        bool IsDashing = false;               // a dash replaces the slide that runs
        const Engine::Curve& SpeedLine;       // strength of the speed lines over the normalized time
    };

    static constexpr float DashFixMultiplier = 2;  // times the distance: how far the actor may get to pass an obstacle

    static void Begin(Actor& actor, const Way& way);  // does nothing while the actor slides, unless this is a dash
    static void Stop(const Actor& actor);             // the actor stays where it is

    void Dispose() override { m_Actor = nullptr; }

private:
    friend class DashAgents;

    static Engine::Vector3 FindEnd(const Actor& actor, const Way& way);
    void Start(Actor& actor, const Way& way);
    bool Update();  // false: the slide is over
    Engine::Vector3 StopAtOthers(Engine::Vector3 next);
    void End();

    Engine::Ref<Actor> m_Actor;
    Engine::Vector3 m_StartPosition, m_EndPosition;
    Engine::Vector3 m_Direction;        // from the start to the end; zero when the actor can't move
    float m_Timer = 0, m_Duration = 0;  // seconds
    bool m_StopWhenCastOtherActor = false;
    bool m_CastAnyActor = false;  // the actor has met another one, and stays there until the end
    Engine::Curve m_SpeedLine;
};

}  // namespace Ashvane
