#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// An authored scene: its objects, asleep. The standing scene is a copy.
class SceneAsset : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    bool Bare = false;  // starts without the first scene and its systems
    std::vector<std::unique_ptr<SceneObject>> Roots;
};

}  // namespace Ashvane::Engine
