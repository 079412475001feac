#pragma once

#include <memory>
#include <vector>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Holds the object on which every task runs, and knows the tasks without keeping them alive.
class TaskSystem : public SystemBase {
public:
    TaskSystem();
    void OnEnd() override;  // interrupts every task

    Engine::Component& TaskHost() const { return *m_TaskHost; }
    void Region(const std::shared_ptr<Task>& task);
    void RemoveEmpty();  // tasks that have ended, from the end of the list to the first that hasn't

private:
    Engine::Ref<Engine::Component> m_TaskHost;
    std::vector<std::weak_ptr<Task>> m_Tasks;  // in the order of registration
};

}  // namespace Ashvane
