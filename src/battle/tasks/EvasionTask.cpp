/*
 * Runs the walk and the optional time limit as separate routines, and the one that ends the task
 * first decides its result.
 */
#include "battle/tasks/EvasionTask.h"

#include "engine/loop/Time.h"

namespace Ashvane {

void EvasionTask::GoTo(Engine::Vector3 destination, float tolerance) {
    Agent()->SetDestination(destination);
    Begin(Arrive(destination, tolerance));
}

void EvasionTask::LimitTime(float seconds) { Begin(FailAt(Engine::Time::Now() + seconds)); }

Engine::Routine EvasionTask::Arrive(Engine::Vector3 destination, float tolerance) {
    while (Distance(Self()->Position(), destination) > tolerance && !Blocked()) co_yield Engine::Wait::Seconds(0.1f);
    // Being blocked outweighs the distance: a monster that is blocked when the loop ends fails,
    // even within the tolerance.
    End(!Blocked());
}

Engine::Routine EvasionTask::FailAt(float time) {
    while (Engine::Time::Now() < time) co_yield Engine::Wait::Frame();
    End(false);
}

}  // namespace Ashvane
