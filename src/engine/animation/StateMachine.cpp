/*
 * Finds states and parameters by id with linear searches that give the index of the first match or
 * -1; the name lookup runs the same search through the layers in order until one has the state.
 */
#include "engine/animation/StateMachine.h"

#include <algorithm>

namespace Ashvane::Engine {

namespace {

template <class T> int IndexOf(const std::vector<T>& list, int id) {
    const auto found = std::ranges::find(list, id, &T::Id);
    return found == list.end() ? -1 : int(found - list.begin());
}

}  // namespace

int MachineLayer::Find(int state) const { return IndexOf(States, state); }

int StateMachine::FindParameter(int id) const { return IndexOf(Parameters, id); }

std::string StateMachine::StateName(int id) const {
    for (const MachineLayer& layer : Layers) {
        if (const int state = layer.Find(id); state >= 0) return layer.States[std::size_t(state)].Name;
    }
    return {};
}

}  // namespace Ashvane::Engine
