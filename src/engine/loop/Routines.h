#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Identity.h"
#include "engine/loop/Routine.h"

namespace Ashvane::Engine {

class RoutineHandle {
public:
    bool Running() const;

private:
    friend class Routines;
    std::weak_ptr<struct RunningRoutine> m_Routine;
};

// The world's running routines, in the order of their start. The game starts them through `StartRoutine`.
class Routines {
public:
    // Runs the routine up to its first wait. `object` and `component` are instance ids of its host.
    RoutineHandle Start(int object, int component, Routine routine);

    // A stopped routine doesn't go on. Its local variables are destroyed at once, or after the current step when it
    // stops itself.
    void Stop(const RoutineHandle& handle);
    void StopComponent(int component);
    void StopObject(int object);

    int Count() const { return int(m_Running.size()); }

    // The frame's passes. A routine that starts or begins to wait during a pass isn't resumed by the same pass.
    void AfterFixedStep() { Pass(Wait::Kind::FixedStep); }
    void AfterFrame() { Pass(Wait::Kind::Frame); }
    void AtEndOfFrame() { Pass(Wait::Kind::EndOfFrame); }

private:
    void Pass(Wait::Kind kind);
    bool Due(const RunningRoutine& routine, Wait::Kind pass) const;
    void Advance(RunningRoutine& routine);
    void BeginWait(RunningRoutine& routine, const Wait& wait) const;
    static void End(RunningRoutine& routine);
    void Sweep();

    std::vector<std::shared_ptr<RunningRoutine>> m_Running;
    int m_Passes = 0;
    int m_Depth = 0;
};

}  // namespace Ashvane::Engine
