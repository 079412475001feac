#pragma once

#include <memory>

#include "actors/Fwd.h"
#include "combat/Fwd.h"
#include "combat/damage/DamageSettings.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// One knock-back. It moves the actor until its time is up, or until the actor hits a wall or another actor. At a wall
// the moved actor takes damage, otherwise the actor that was hit. A second knock-back doesn't end the first.
class RetreatMotion : public Engine::Tracked, public std::enable_shared_from_this<RetreatMotion> {
public:
    static void Begin(Actor& actor, IDamageMaker* maker, Engine::Vector3 direction, float speed);

private:
    void Step();
    void Stop();
    Actor* MeetActor(float& length) const;  // shortens `length` to the distance to the other actor
    bool MeetWall(float& length) const;
    void Collide(Actor& hurt, float speed) const;

    Engine::Ref<Actor> m_Actor;
    Engine::Ref<IDamageMaker> m_Maker;  // the maker of the hit that caused the knock-back
    Engine::Vector3 m_Direction;
    float m_Speed = 0;
    float m_Elapsed = 0, m_Duration = 0;  // seconds
    DamageRetreatSetting m_Setting;
};

}  // namespace Ashvane
