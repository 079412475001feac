/*
 * Passes routines on to the current world's Routines, which files them under the ids of the host's
 * object and of the component, so StopRoutines can end those of one component.
 */
#include "engine/scene/StartRoutine.h"

#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

RoutineHandle StartRoutine(Component& host, Routine routine) {
    SceneObject& object = host.Object();
    if (!object.ActiveInHierarchy()) {
        Log::Write(LogLevel::Error, "No routine starts on \"" + object.Name + "\", which is inactive");
        return {};
    }
    // Set before Start, so the flag already stands while the routine runs up to its first wait.
    object.HasRoutines = true;
    return PerWorld<Routines>().Start(object.InstanceId(), host.InstanceId(), std::move(routine));
}

void StopRoutine(const RoutineHandle& routine) { PerWorld<Routines>().Stop(routine); }

void StopRoutines(Component& host) { PerWorld<Routines>().StopComponent(host.InstanceId()); }

}  // namespace Ashvane::Engine
