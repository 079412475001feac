#include "engine/loop/Routines.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/Clocks.h"
#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

struct RunningRoutine {
    int Object, Component;
    std::vector<Routine> Stack;  // nested routines, the outermost first; the last one runs
    Wait::Kind Kind = Wait::Kind::Frame;
    std::shared_ptr<const Detail::PendingBase> Result;
    std::int64_t DueTime = 0;  // game time in microseconds
    int Frame = 0;             // the frame in which the wait began
    int Pass = 0;              // the last pass that had begun when the wait began
    bool InStep = false, Stopped = false;
};

namespace {

constexpr std::int64_t AlmostPassed = 10;  // microseconds: a wait ends when less than this is missing

void Unwind(RunningRoutine& routine) {  // destroys local variables, those of the innermost routine first
    while (!routine.Stack.empty()) routine.Stack.pop_back();
}

}  // namespace

bool RoutineHandle::Running() const {
    const auto routine = m_Routine.lock();
    return routine != nullptr && !routine->Stopped;
}

RoutineHandle Routines::Start(int object, int component, Routine routine) {
    MainThread::Require();
    auto running = std::make_shared<RunningRoutine>(object, component);
    running->Stack.push_back(std::move(routine));
    m_Running.push_back(running);
    RoutineHandle handle;
    handle.m_Routine = running;
    m_Depth++;
    Advance(*running);
    m_Depth--;
    Sweep();
    return handle;
}

void Routines::Stop(const RoutineHandle& handle) {
    if (const auto routine = handle.m_Routine.lock()) End(*routine);
    Sweep();
}

void Routines::StopComponent(int component) {
    m_Depth++;  // destructors of local variables may stop other routines: keeps the list in place
    for (std::size_t i = 0; i < m_Running.size(); i++) {
        if (m_Running[i]->Component == component) End(*m_Running[i]);
    }
    m_Depth--;
    Sweep();
}

void Routines::StopObject(int object) {
    m_Depth++;
    for (std::size_t i = 0; i < m_Running.size(); i++) {
        if (m_Running[i]->Object == object) End(*m_Running[i]);
    }
    m_Depth--;
    Sweep();
}

void Routines::Pass(Wait::Kind kind) {
    m_Passes++;
    m_Depth++;
    const std::size_t count = m_Running.size();  // routines that start during the pass wait for the next one
    for (std::size_t i = 0; i < count; i++) {
        RunningRoutine& routine = *m_Running[i];
        if (!routine.Stopped && !routine.InStep && Due(routine, kind)) Advance(routine);
    }
    m_Depth--;
    Sweep();
}

bool Routines::Due(const RunningRoutine& routine, Wait::Kind pass) const {
    if (routine.Kind == Wait::Kind::FixedStep || routine.Kind == Wait::Kind::EndOfFrame) {
        return routine.Kind == pass && routine.Pass < m_Passes;
    }
    if (pass != Wait::Kind::Frame) return false;
    if (routine.Kind == Wait::Kind::Result) return routine.Result != nullptr && routine.Result->Done();
    const Clocks& clocks = PerWorld<Clocks>();
    if (routine.Frame >= clocks.Frame()) return false;
    return routine.Kind != Wait::Kind::Seconds || clocks.Now() + AlmostPassed >= routine.DueTime;
}

// Runs the innermost routine until it waits. When it ends, the routine that waits for it goes on.
void Routines::Advance(RunningRoutine& routine) {
    routine.InStep = true;
    std::exception_ptr error;
    while (!routine.Stopped) {
        bool waits = false;
        try {
            if (error) routine.Stack.back().Throw(std::exchange(error, nullptr));
            waits = routine.Stack.back().Step();
        } catch (...) {
            error = std::current_exception();
        }
        if (routine.Stopped) break;
        if (!waits) {
            routine.Stack.pop_back();
            if (!routine.Stack.empty()) continue;
            routine.Stopped = true;
            break;
        }
        const Wait& wait = routine.Stack.back().Current();
        if (wait.Which() == Wait::Kind::Routine) {
            routine.Stack.push_back(std::move(*wait.Inner()));
        } else if (wait.Which() != Wait::Kind::Result || !wait.ResultThere()) {
            BeginWait(routine, wait);
            break;
        }
    }
    routine.InStep = false;
    if (routine.Stopped) Unwind(routine);
    if (error) Guard::Report(error);
}

void Routines::BeginWait(RunningRoutine& routine, const Wait& wait) const {
    const Clocks& clocks = PerWorld<Clocks>();
    routine.Kind = wait.Which();
    routine.Result = wait.Result();
    routine.DueTime = clocks.Now() + std::llround(double(wait.Length()) * 1e6);
    routine.Frame = clocks.Frame();
    routine.Pass = m_Passes;
}

void Routines::End(RunningRoutine& routine) {
    routine.Stopped = true;
    if (!routine.InStep) Unwind(routine);
}

void Routines::Sweep() {
    if (m_Depth > 0) return;
    std::erase_if(m_Running, [](const auto& routine) { return routine->Stopped && !routine->InStep; });
}

}  // namespace Ashvane::Engine
