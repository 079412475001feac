/*
 * Fills a model from data that was read ahead, or else from its file, and finds nodes and clips by
 * exact name, where the first match counts.
 */
#include "engine/assets/Model.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/assets/AssetFile.h"
#include "engine/assets/ModelsAhead.h"
#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

void Model::Load(const AssetFile& file, Faults& faults) {
    if (std::optional<ModelData> read = PerWorld<ModelsAhead>().Take(file.Path())) {
        // Assigns only the ModelData part, so the Asset part keeps its state. The file isn't read
        // again.
        static_cast<ModelData&>(*this) = *std::move(read);
        return;
    }
    const std::string bytes = file.Bytes(faults);
    if (faults) return;
    std::string mistake;
    if (!ReadModel(bytes, *this, mistake)) faults.Texts.push_back(file.Name() + ": " + mistake);
}

int Model::FindNode(std::string_view name) const {
    const auto found = std::ranges::find(Nodes, name, &ModelNode::Name);
    return found == Nodes.end() ? -1 : int(found - Nodes.begin());
}

const ModelClip* Model::FindClip(std::string_view name) const {
    const auto found = std::ranges::find(Clips, name, &ModelClip::Name);
    return found == Clips.end() ? nullptr : &*found;
}

}  // namespace Ashvane::Engine
