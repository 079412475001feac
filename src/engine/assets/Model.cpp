#include "engine/assets/Model.h"

#include <algorithm>

namespace Ashvane::Engine {

int Model::FindNode(std::string_view name) const {
    const auto found = std::ranges::find(Nodes, name, &ModelNode::Name);
    return found == Nodes.end() ? -1 : int(found - Nodes.begin());
}

const ModelClip* Model::FindClip(std::string_view name) const {
    const auto found = std::ranges::find(Clips, name, &ModelClip::Name);
    return found == Clips.end() ? nullptr : &*found;
}

}  // namespace Ashvane::Engine
