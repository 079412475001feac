#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "kit/assets/settings/BundleGroup.h"

namespace Halvexkit::Asset {

class AssetConfigController;

// Patterns of folders. When bundles are packed, the lists of `AssetConfigController` are made from them. Not used by
// the running game.
class AssetConfigPrototype : public Engine::Asset {
public:
    static constexpr const char* AssetConfigPrototypePath = "Settings/AssetConfigPrototype";

    static const AssetConfigPrototype& Instance();

    std::vector<BundleGroup> Groups;

    // Searches below "Assets/Export" of the working folder. Without `includeOutside` the folders of shared libraries
    // stay unchanged. Throws when the controller has fewer groups than this prototype.
    void Modify(AssetConfigController& controller, bool includeOutside) const;

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;
};

}  // namespace Halvexkit::Asset
