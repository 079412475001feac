#pragma once

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

// An outside service behind an abstract class that itself is what there is without that service. `Port::Use` puts
// another one in its place for this world.
template <class Port> class PortInUse {
public:
    static Port& Current() { return *PerWorld<State>().Current; }
    static void Use(Port& port) { PerWorld<State>().Current = &port; }  // which must outlive its use

private:
    friend Port;
    PortInUse() = default;

    struct State {
        Port None;
        Port* Current = &None;
    };
};

}  // namespace Ashvane::Engine
