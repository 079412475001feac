/*
 * Walks the hero towards a target, one step a frame, until 0.5 or less is left on the ground
 * plane. Differences in height don't count, and the hero keeps the present height.
 */
#include "levels/ScriptedWalk.h"

#include "actors/PlayerActor.h"
#include "engine/loop/Time.h"

namespace Ashvane {

Engine::Routine ScriptedWalk(Engine::Ref<PlayerActor> hero, Engine::Vector3 target, std::function<bool()> goesOn) {
    const auto way = [&] { return Engine::ProjectOnPlane(target - hero->Position(), {0, 1, 0}); };
    while (hero && goesOn() && Length(way()) > 0.5f) {
        const float speed = hero->Locomotion().MovementSpeed();
        hero->SetMoveAnimationSpeed(speed / hero->Locomotion().BasicMovementSpeed());
        co_yield Engine::Wait::Frame();
        // The hero or the reason to walk may have vanished during the wait, so both are tested
        // again.
        if (!hero || !goesOn()) break;
        const Engine::Vector3 left = way();
        hero->SetRotation(Engine::RotateTowards(hero->Rotation(), Engine::LookRotation(left),
                                                hero->Locomotion().RotationSpeed() * Engine::Time::Delta()));
        // A step is speed times frame time, 0.1 for speed 5 and 0.02 seconds, and never passes the
        // target.
        hero->SetPosition(
            Engine::MoveTowards(hero->Position(), hero->Position() + left, speed * Engine::Time::Delta()));
    }
    if (hero) hero->StopMove();
}

}  // namespace Ashvane
