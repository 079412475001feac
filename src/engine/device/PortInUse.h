#pragma once

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

// Base of classes for outside services. `Port` itself is the implementation without the service; `Port::Use` replaces
// it for this world.
template <class Port> class PortInUse {
public:
    static Port& Current() { return *PerWorld<State>().Current; }
    static void Use(Port& port) { PerWorld<State>().Current = &port; }  // the port must outlive its use

private:
    friend Port;
    PortInUse() = default;

    struct State {
        Port None;
        Port* Current = &None;
    };
};

}  // namespace Ashvane::Engine
