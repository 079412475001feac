#pragma once

#include <string>

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

struct DeviceFacts {
    std::string System;     // "Linux 6.1.0-18-amd64 x86_64"
    std::string Model;      // maker and product
    std::string Processor;  // as it calls itself
    std::string UniqueId;   // the same for as long as the system isn't installed anew; tells nothing else about it
    std::string Language;   // in English: "German", "ChineseSimplified"
    std::string AppVersion, ProductName;
    int AppVersionCode = 0;                           // grows with each version
    int MemoryMegabytes = 0, ProcessorMegahertz = 0;  // 0 when the machine doesn't say
};

enum class Network { None, Carrier, Local };

class Machine {
public:
    virtual ~Machine() = default;
    virtual DeviceFacts ReadFacts() = 0;
    virtual Network ReadReachability() = 0;
    virtual Pending<std::string> ReadAdvertisingId();  // fails unless overridden
    virtual void Vibrate() {}

    static void Use(Machine& machine);  // before the first question; must outlive its use
};

const DeviceFacts& Facts();  // read at the first question, once in a world
Network Reachability();      // at this moment

// The id by which advertisements know this device. Fails where there is none, and where the player forbids it.
Pending<std::string> AdvertisingId();

void Vibrate();  // shortly, as the device does it by itself; nothing where nothing can shake

}  // namespace Ashvane::Engine
