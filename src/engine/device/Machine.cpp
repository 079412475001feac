#include "engine/device/Machine.h"

#include <optional>

#include "engine/base/PerWorld.h"
#include "engine/device/LinuxMachine.h"

namespace Ashvane::Engine {

namespace {

struct MachineInUse {
    LinuxMachine Own;
    Machine* Current = &Own;
    std::optional<DeviceFacts> Known;
};

}  // namespace

void Machine::Use(Machine& machine) { PerWorld<MachineInUse>().Current = &machine; }

const DeviceFacts& Facts() {
    MachineInUse& use = PerWorld<MachineInUse>();
    if (!use.Known) use.Known = use.Current->ReadFacts();
    return *use.Known;
}

Network Reachability() { return PerWorld<MachineInUse>().Current->ReadReachability(); }

}  // namespace Ashvane::Engine
