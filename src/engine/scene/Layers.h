#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

int LayerIndex(std::string_view name);  // -1 when unknown
// From a layer's name; -1 when unknown, with a fault only the first time.
int ReadLayer(const Json& from, Faults& faults);
std::string LayerName(int layer);                                                  // "" when the layer has no name
constexpr int LayerMask(int layer) { return int(1u << (unsigned(layer) & 31u)); }  // -1 gives bit 31

// Names of the project file; before the call there is only "Default". An empty list means that the file couldn't be
// read: unknown layers are then no fault.
void SetLayers(std::vector<std::string> names);

// A set of layers, authored as a list of their names.
struct Layers {
    int Mask = 0;

    static Layers FromJson(const Json& from, Faults& faults);
    Json ToJson() const;
};

}  // namespace Ashvane::Engine
