/*
 * Runs registered callbacks from three lists, one for each pass, sorted by order. Records are only
 * marked while their list runs and are swept out after the pass, so removal never invalidates the
 * iteration. Swept records go to a shared spare list, from which new registrations take theirs.
 */
#include "core/time/MonoManager.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, MonoManager);

struct CurrentMonoManager {
    Engine::Ref<MonoManager> Instance;
};

MonoManager& MonoManager::Instance() {
    MonoManager* const instance = Engine::PerWorld<CurrentMonoManager>().Instance.Get();
    if (instance == nullptr) throw Engine::Error("no scene with a MonoManager was loaded");
    return *instance;
}

void MonoManager::OnWake() {
    // From here on `Instance` finds this component; before, it throws. A manager that wakes later
    // takes its place.
    Engine::PerWorld<CurrentMonoManager>().Instance = this;
    Engine::Persist(Object());
}

void MonoManager::RegisterFixedUpdate(Callback callback, int frequency, int order) {
    AddToRealList(m_FixedUpdateList, std::move(callback), frequency, order);
}

void MonoManager::RegisterUpdate(Callback callback, int frequency, int order) {
    AddToRealList(m_UpdateList, std::move(callback), frequency, order);
}

void MonoManager::RegisterLateUpdate(Callback callback, int frequency, int order) {
    AddToRealList(m_LateUpdateList, std::move(callback), frequency, order);
}

void MonoManager::AddToRealList(List& list, Callback callback, int frequency, int order) {
    auto entry = list.Records.end();  // searches from the back, where most callbacks belong
    while (entry != list.Records.begin() && std::prev(entry)->Order > order) --entry;
    if (m_Spare.empty()) m_Spare.emplace_back();
    // The countdown begins at the full frequency: with 3 the callback first runs in the third
    // pass, then in the sixth.
    m_Spare.front() = {frequency, frequency, order, false, std::move(callback)};
    // Splicing relinks the node without copying or allocating, and iterators of a running pass
    // stay valid.
    list.Records.splice(entry, m_Spare, m_Spare.begin());
}

void MonoManager::RecursiveRemove(List& list, const Callback& callback) {
    // Records already marked are skipped, so two removals of a callback during one pass take out
    // two registrations.
    const auto found = std::find_if(list.Records.rbegin(), list.Records.rend(), [&](const MonoClass& record) {
        return !record.Removed && record.Func == callback;
    });
    if (found == list.Records.rend()) return;
    found->Removed = true;
    list.Holes = true;
    Sweep(list);
}

void MonoManager::ClearAll() {
    for (List* list : {&m_FixedUpdateList, &m_UpdateList, &m_LateUpdateList}) {
        // When a callback calls this, the rest of the running list is skipped in the same pass,
        // because `DealList` checks the mark.
        for (MonoClass& record : list->Records) record.Removed = true;
        list->Holes = true;
        Sweep(*list);
    }
}

// The successor is read before the call: a callback that is appended during the pass already runs in it, unless the
// last record of the list appended it.
void MonoManager::DealList(List& list) {
    list.Running = true;
    for (auto next = list.Records.begin(); next != list.Records.end();) {
        MonoClass& record = *next++;
        // With frequency 2 the count goes from 2 to 1, which skips this pass, then to 0, which
        // lets the call through.
        if (record.Removed || --record.NowFrequencyCount > 0) continue;
        // Checked only when the call is due, so the record of a destroyed receiver can stay until
        // then.
        if (record.Func.Gone()) {
            record.Removed = list.Holes = true;
            continue;
        }
        Engine::Guard::Run([&] {
            record.Func();
            // Not reached after an error: a callback that failed runs again in the next pass.
            record.NowFrequencyCount = record.Frequency;
        });
    }
    list.Running = false;
    Sweep(list);
}

void MonoManager::Sweep(List& list) {
    // `Running` is tested first, so that `Holes` isn't reset during a pass and the sweep at its
    // end still finds the marks.
    if (list.Running || !std::exchange(list.Holes, false)) return;
    for (auto next = list.Records.begin(); next != list.Records.end();) {
        const auto record = next++;
        if (!record->Removed) continue;
        // Spare records can lie unused for long and shouldn't hold on to a listener.
        record->Func = {};
        // After the splice `record` points into the spare list, which is why `next` was advanced
        // beforehand.
        m_Spare.splice(m_Spare.begin(), list.Records, record);
    }
}

}  // namespace Ashvane
