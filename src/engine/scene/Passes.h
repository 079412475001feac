#pragma once

#include <array>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// The enabled components that each pass of the frame calls, lowest instance id first. A component that is enabled
// during a pass is called from the next one on; one that is disabled during a pass isn't called any more.
class Passes {
public:
    void Enter(Component& component);  // call when a component becomes enabled on an active object
    void RunStarts();
    void RunFixed() { Run(Component::Pass::Fixed); }
    void RunFrame() { Run(Component::Pass::Frame); }
    void RunLate() { Run(Component::Pass::Late); }
    void RunGui() { Run(Component::Pass::Gui); }

private:
    using Entry = Ref<Component>;
    struct List {
        std::vector<Entry> Sorted, Added;
        std::vector<Entry> Merged;  // reused buffer for merging
    };

    void Run(Component::Pass pass);
    void Call(Component& component, Component::Pass pass);
    static void MergeAdded(List& list);

    std::array<List, 4> m_Lists;
    std::vector<Entry> m_Starting, m_StartingNow;
};

}  // namespace Ashvane::Engine
