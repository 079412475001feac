#pragma once

#include <memory>
#include <vector>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Has the object on which all tasks run. It doesn't keep the tasks alive.
class TaskSystem : public SystemBase {
public:
    TaskSystem();
    void OnEnd() override;  // interrupts all tasks

    Engine::Component& TaskHost() const { return *m_TaskHost; }
    void Region(const std::shared_ptr<Task>& task);
    void RemoveEmpty();  // removes ended tasks from the end of the list, up to the last one that still runs

private:
    Engine::Ref<Engine::Component> m_TaskHost;
    std::vector<std::weak_ptr<Task>> m_Tasks;  // in the order of registration
};

}  // namespace Ashvane
