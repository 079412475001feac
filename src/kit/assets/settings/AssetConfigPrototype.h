#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "kit/assets/settings/BundleGroup.h"

namespace Halvexkit::Asset {

class AssetConfigController;

// Patterns of folders, from which the lists of `AssetConfigController` are made when bundles are packed. The running
// game has no use for them.
class AssetConfigPrototype : public Engine::Asset {
public:
    static constexpr const char* AssetConfigPrototypePath = "Settings/AssetConfigPrototype";

    static const AssetConfigPrototype& Instance();

    std::vector<BundleGroup> Groups;

    // Looks below "Assets/Export" of the working folder. Without `includeOutside` the folders of libraries stay as they
    // are. Throws when the controller has fewer groups than there are here.
    void Modify(AssetConfigController& controller, bool includeOutside) const;

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;
};

}  // namespace Halvexkit::Asset
