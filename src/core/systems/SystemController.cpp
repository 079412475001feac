/*
 * Makes the systems from the table of rows, schedules them and reports when the last has started.
 * `Add` fills the table, the first access to a system builds the registry from it, and
 * `ScheduleAllSystem` then pairs rows and systems by index. So all rows must be added before any
 * system is used.
 */
#include "core/systems/SystemController.h"

#include <algorithm>

#include "core/systems/StartTrace.h"

namespace Ashvane {

struct SystemController::Table {
    std::vector<Row> Rows;
};

// Owns the systems. Each can be used as soon as it is made, also by the constructors of later ones.
struct SystemController::Registry {
    std::vector<std::unique_ptr<SystemBase>> Systems;
    std::vector<SystemBase*> WaitStartSubsystem;  // systems that haven't finished their start
    Engine::Event<> AllSystemFinished, AllSystemExit;
    double StartBegan = 0;  // seconds; 0 before the start

    Registry() {
        // `Make` also fills the system's access slot, so later constructors find it. A constructor
        // must not use a system of a later row: its slot is still empty, and the access would call
        // `MakeSystems` again.
        for (const Row& row : Engine::PerWorld<Table>().Rows) Systems.push_back(row.Make());
        for (const auto& system : Systems) {
            system->StartFinishEvent.Add(Engine::Bind<&SystemController::SubSystemFinishCallBack>());
        }
    }
    // Destroys from the back, so that a system goes before the earlier ones it may use.
    ~Registry() {
        while (!Systems.empty()) Systems.pop_back();
    }
};

void SystemController::Add(const Row& row) { Engine::PerWorld<Table>().Rows.push_back(row); }

void SystemController::MakeSystems() { Engine::PerWorld<Registry>(); }

void SystemController::ScheduleAllSystem() {
    auto& registry = Engine::PerWorld<Registry>();
    registry.StartBegan = StartTrace::Now();
    // The waiting list is filled completely before the first `Schedule`. A system can finish
    // within that call, and with a partly filled list `AllSystemFinished` would be raised too
    // early.
    for (const auto& system : registry.Systems) registry.WaitStartSubsystem.push_back(system.get());
    const std::vector<Row>& rows = Engine::PerWorld<Table>().Rows;
    for (std::size_t i = 0; i < rows.size(); i++) registry.Systems[i]->Schedule(rows[i].Dependences());
}

void SystemController::SubSystemFinishCallBack(SystemBase& finished) {
    auto& registry = Engine::PerWorld<Registry>();
    auto& waiting = registry.WaitStartSubsystem;
    const auto found = std::ranges::find(waiting, &finished);
    if (found != waiting.end()) waiting.erase(found);
    if (!waiting.empty()) return;
    StartTrace::Tell("Everything", registry.StartBegan);
    registry.AllSystemFinished.Raise();
}

bool SystemController::Started() {
    const auto& registry = Engine::PerWorld<Registry>();
    // The waiting list is also empty before scheduling; the start time tells that case from a
    // completed start.
    return registry.StartBegan > 0 && registry.WaitStartSubsystem.empty();
}

void SystemController::ExitAll() {
    // Each system gets its `OnEnd` in the order of the rows, and the exit event follows after the
    // last.
    for (const auto& system : Engine::PerWorld<Registry>().Systems) system->OnEnd();
    AllSystemExit().Raise();
}

Engine::Event<>& SystemController::AllSystemFinished() { return Engine::PerWorld<Registry>().AllSystemFinished; }

Engine::Event<>& SystemController::AllSystemExit() { return Engine::PerWorld<Registry>().AllSystemExit; }

}  // namespace Ashvane
