/*
 * Ticks the running timers from the three passes of `MonoManager`. Each timer stands in the list
 * of the pass it was added for and is held by a reference, so destroyed timers can be noticed and
 * dropped. The constructor needs a `MonoManager` to exist, since `Instance` throws otherwise.
 */
#include "core/time/RunningTimers.h"

#include <algorithm>

#include "core/pools/ListPool.h"
#include "core/time/MonoManager.h"
#include "engine/base/Guard.h"
#include "engine/loop/Time.h"

namespace Ashvane {

RunningTimers::RunningTimers() {
    MonoManager& passes = MonoManager::Instance();
    passes.RegisterUpdate(Engine::Bind<&RunningTimers::Update>(*this));
    passes.RegisterLateUpdate(Engine::Bind<&RunningTimers::LateUpdate>(*this));
    passes.RegisterFixedUpdate(Engine::Bind<&RunningTimers::FixedUpdate>(*this));
}

// There is no check for duplicates: a timer added twice to a list ticks twice per pass.
void RunningTimers::Add(Timer& timer, TimerUpdater updater) { Of(updater).emplace_back(&timer); }

void RunningTimers::Remove(Timer& timer, TimerUpdater updater) {
    List& list = Of(updater);
    // Compares instance ids and removes the first match only. `updater` must be the one given to
    // `Add`, or the timer isn't found and stays in its list.
    const auto found = std::ranges::find(list, timer.InstanceId(), &Engine::Ref<Timer>::Id);
    if (found != list.end()) list.erase(found);
}

void RunningTimers::Update() { TickAll(Of(TimerUpdater::Update), Engine::Time::Delta()); }
void RunningTimers::LateUpdate() { TickAll(Of(TimerUpdater::LateUpdate), Engine::Time::Delta()); }
// Fixed passes advance by the fixed step, the other two by the frame's delta.
void RunningTimers::FixedUpdate() { TickAll(Of(TimerUpdater::FixedUpdate), Engine::Time::FixedStep()); }

// Iterates over a copy, since listeners start, stop and destroy timers. After a listener's error, which is reported,
// the other timers still tick.
void RunningTimers::TickAll(List& list, float deltaTime) {
    // Done before copying, so dead entries neither pile up in the list nor reach the copy.
    std::erase(list, nullptr);  // timers that were destroyed
    List copy = ListPool<Engine::Ref<Timer>>::Get();
    copy = list;
    for (const Engine::Ref<Timer>& timer : copy) {
        // Tested again for each timer, because a listener of an earlier one may have destroyed it
        // in this pass. A timer that was added during the pass isn't in the copy and first ticks
        // in the next one.
        if (timer) Engine::Guard::Run([&] { timer->Tick(deltaTime); });
    }
    ListPool<Engine::Ref<Timer>>::Release(std::move(copy));
}

}  // namespace Ashvane
