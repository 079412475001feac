/*
 * Calls the per-frame callbacks of enabled components in order of instance id. `Enter` only queues
 * a component; `RunStarts` gives it its one `OnStart`, and each pass merges the newcomers into its
 * sorted list before calling. Disabling takes nothing out of the lists: the next run of a pass
 * notices it and drops the entry.
 */
#include "engine/scene/Passes.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"

namespace Ashvane::Engine {

void Passes::Enter(Component& component) {
    const Entry entry = &component;
    if (!component.m_Started) m_Starting.push_back(entry);
    for (int pass = 0; pass < int(m_Lists.size()); pass++) {
        const unsigned bit = 1u << pass;
        // The listed bit outlives disabling, so a component that is disabled and enabled again
        // before the pass runs isn't entered twice.
        if ((component.m_Deaf | component.m_Listed) & bit) continue;
        component.m_Listed |= static_cast<unsigned char>(bit);
        m_Lists[pass].Added.push_back(entry);
    }
}

void Passes::RunStarts() {
    m_StartingNow.clear();
    // Components enabled by an `OnStart` gather in the emptied `m_Starting` and wait for the next
    // call.
    std::swap(m_Starting, m_StartingNow);
    std::ranges::sort(m_StartingNow, {}, &Entry::Id);
    for (std::size_t i = 0; i < m_StartingNow.size(); i++) {
        Component* const component = m_StartingNow[i].Get();
        // A component can be queued twice by being disabled and enabled again; the started flag
        // skips the second entry.
        if (component == nullptr || !component->m_Live || component->m_Started) continue;
        component->m_Started = true;
        Guard::Run([&] { component->OnStart(); });
    }
    m_StartingNow.clear();
}

void Passes::MergeAdded(List& list) {
    if (list.Added.empty()) return;
    std::ranges::sort(list.Added, {}, &Entry::Id);
    list.Merged.resize(list.Sorted.size() + list.Added.size());
    std::ranges::merge(list.Sorted, list.Added, list.Merged.begin(), {}, &Entry::Id, &Entry::Id);
    std::swap(list.Sorted, list.Merged);
    list.Added.clear();
}

// Also removes components that were destroyed, disabled or don't override this pass.
void Passes::Run(Component::Pass pass) {
    List& list = m_Lists[int(pass)];
    const unsigned bit = 1u << int(pass);
    MergeAdded(list);
    std::size_t kept = 0;
    const std::size_t count = list.Sorted.size();
    for (std::size_t i = 0; i < count; i++) {
        Component* const component = list.Sorted[i].Get();
        if (component == nullptr) continue;
        if (component->m_Live && component->m_Started) Call(*component, pass);
        // Tested after the call, which may have disabled the component. Kept entries close the
        // gaps: if slot 1 of 0 to 3 drops out, 2 and 3 move to 1 and 2.
        if (component->m_Live && !(component->m_Deaf & bit)) {
            if (kept != i) list.Sorted[kept] = list.Sorted[i];
            kept++;
        } else {
            component->m_Listed &= static_cast<unsigned char>(~bit);
        }
    }
    list.Sorted.resize(kept);
}

void Passes::Call(Component& component, Component::Pass pass) {
    Guard::Run([&] {
        switch (pass) {
            case Component::Pass::Fixed:
                return component.OnFixed();
            case Component::Pass::Frame:
                return component.OnFrame();
            case Component::Pass::Late:
                return component.OnLate();
            case Component::Pass::Gui:
                return component.OnGui();
        }
    });
}

}  // namespace Ashvane::Engine
