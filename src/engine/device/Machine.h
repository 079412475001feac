#pragma once

#include <string>

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

struct DeviceFacts {
    std::string System;     // "Linux 6.1.0-18-amd64 x86_64"
    std::string Model;      // manufacturer and product
    std::string Processor;  // its name as the system reports it
    // Stays the same until the system is reinstalled; a hash that reveals nothing about the machine.
    std::string UniqueId;
    std::string Language;  // in English: "German", "ChineseSimplified"
    std::string AppVersion, ProductName;
    int AppVersionCode = 0;                           // grows with each version
    int MemoryMegabytes = 0, ProcessorMegahertz = 0;  // 0 when unknown
};

enum class Network { None, Carrier, Local };

class Machine {
public:
    virtual ~Machine() = default;
    virtual DeviceFacts ReadFacts() = 0;
    virtual Network ReadReachability() = 0;
    virtual Pending<std::string> ReadAdvertisingId();  // fails unless overridden
    virtual void Vibrate() {}

    static void Use(Machine& machine);  // call before the first use of Facts; the machine must outlive its use
};

const DeviceFacts& Facts();  // read once in a world, at the first call
Network Reachability();      // the current state

// The advertising id of this device. Fails when there is none or the player has disabled it.
Pending<std::string> AdvertisingId();

void Vibrate();  // a short default vibration; does nothing on devices without one

}  // namespace Ashvane::Engine
