#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

int LayerIndex(std::string_view name);            // -1 when unknown
int ReadLayer(const Json& from, Faults& faults);  // by its name; -1 when unknown, which is a fault the first time
std::string LayerName(int layer);                 // empty when it has none
constexpr int LayerMask(int layer) { return int(1u << (unsigned(layer) & 31u)); }  // so -1 gives bit 31

// From the project file; at first there is only "Default". No names: that file can't be read, and nobody is told of
// unknown ones.
void SetLayers(std::vector<std::string> names);

// A set of layers, authored as a list of their names.
struct Layers {
    int Mask = 0;

    static Layers FromJson(const Json& from, Faults& faults);
    Json ToJson() const;
};

}  // namespace Ashvane::Engine
