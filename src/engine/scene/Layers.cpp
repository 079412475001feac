/*
 * Turns layer names into numbers and back through one list per world. A layer's number is its
 * position in that list. Names it lacks become -1, which sets of layers leave out.
 */
#include "engine/scene/Layers.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <utility>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

struct LayerNames {
    std::vector<std::string> List{"Default"};
    std::set<std::string> Missed;
};

}  // namespace

int LayerIndex(std::string_view name) {
    const auto& names = PerWorld<LayerNames>().List;
    const auto found = std::ranges::find(names, name);
    // An empty name is refused because a gap in the list, as in {"Default", "", "Water"}, would
    // match it; "Water" gives 2.
    return found != names.end() && !name.empty() ? int(found - names.begin()) : -1;
}

std::string LayerName(int layer) {
    const auto& names = PerWorld<LayerNames>().List;
    return layer >= 0 && layer < int(names.size()) ? names[std::size_t(layer)] : std::string();
}

void SetLayers(std::vector<std::string> names) { PerWorld<LayerNames>().List = std::move(names); }

int ReadLayer(const Json& from, Faults& faults) {
    const std::string name = from.ValueText();
    const int layer = LayerIndex(name);
    const auto& names = PerWorld<LayerNames>().List;
    // The name is recorded only if a fault is due, so names met while the list is empty can still
    // be reported later.
    if (layer < 0 && !names.empty() && PerWorld<LayerNames>().Missed.insert(name).second) {
        faults.AddUnknown(from, fmt::format("no layer is called \"{}\"", name), name,
                          std::vector<std::string_view>(names.begin(), names.end()));
    }
    return layer;
}

Layers Layers::FromJson(const Json& from, Faults& faults) {
    Layers layers;
    if (!from.IsArray()) faults.Add(from, "a list of layer names is expected");
    for (const Json& item : from.Items()) {
        const int layer = ReadLayer(item, faults);
        // `LayerMask(-1)` would set bit 31, so unknown names must be kept out.
        if (layer >= 0) layers.Mask |= LayerMask(layer);
    }
    return layers;
}

Json Layers::ToJson() const {
    Json names = Json::Array({});
    for (int layer = 0; layer < 32; layer++) {
        if (Mask & LayerMask(layer)) names.Add(Json(LayerName(layer)));
    }
    return names;
}

}  // namespace Ashvane::Engine
