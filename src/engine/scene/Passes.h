#pragma once

#include <array>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Who is called in which pass of the frame: live components, oldest instance id first. What becomes live during a pass
// waits for the next one; what is disabled meanwhile isn't called any more.
class Passes {
public:
    void Enter(Component& component);  // became live
    void RunStarts();
    void RunFixed() { Run(Component::Pass::Fixed); }
    void RunFrame() { Run(Component::Pass::Frame); }
    void RunLate() { Run(Component::Pass::Late); }
    void RunGui() { Run(Component::Pass::Gui); }

private:
    using Entry = Ref<Component>;
    struct List {
        std::vector<Entry> Sorted, Added;
        std::vector<Entry> Merged;  // room to work in
    };

    void Run(Component::Pass pass);
    void Call(Component& component, Component::Pass pass);
    static void MergeAdded(List& list);

    std::array<List, 4> m_Lists;
    std::vector<Entry> m_Starting, m_StartingNow;
};

}  // namespace Ashvane::Engine
