#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// An authored scene. Its objects are never woken: loading the scene copies them.
class SceneAsset : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    bool Bare = false;  // as the first scene of a run, starts without the game's systems
    std::vector<std::unique_ptr<SceneObject>> Roots;
};

}  // namespace Ashvane::Engine
