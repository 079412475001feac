/*
 * Forwards the free device functions to the machine in use of the current world, which is its own
 * LinuxMachine until Use sets another. Facts are kept after the first read, while the other
 * functions ask the machine at each call.
 */
#include "engine/device/Machine.h"

#include <exception>
#include <optional>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/device/LinuxMachine.h"

namespace Ashvane::Engine {

namespace {

// Current points into the object itself, so a copy would still refer to the first object's Own.
struct MachineInUse {
    LinuxMachine Own;
    Machine* Current = &Own;
    std::optional<DeviceFacts> Known;
};

}  // namespace

Pending<std::string> Machine::ReadAdvertisingId() {
    Promise<std::string> none;
    none.Fail(std::make_exception_ptr(Error("this device has no advertising id")));
    return none.Result();
}

void Machine::Use(Machine& machine) { PerWorld<MachineInUse>().Current = &machine; }

const DeviceFacts& Facts() {
    MachineInUse& use = PerWorld<MachineInUse>();
    // Use doesn't clear Known, so a machine set after this point no longer changes the facts.
    if (!use.Known) use.Known = use.Current->ReadFacts();
    return *use.Known;
}

Network Reachability() { return PerWorld<MachineInUse>().Current->ReadReachability(); }

Pending<std::string> AdvertisingId() { return PerWorld<MachineInUse>().Current->ReadAdvertisingId(); }

void Vibrate() { PerWorld<MachineInUse>().Current->Vibrate(); }

}  // namespace Ashvane::Engine
