#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/Bundle.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

struct AssetBundleInfo;

// The open bundles, with the number of holders of each.
class OnMemoryAssetBundleManager {
public:
    // Does nothing when the name is already there.
    void AddAssetBundle(Engine::Bundle::Opened bundle, const AssetBundleInfo& info);
    // Adds a holder, which Unload removes; nullptr when the bundle isn't open.
    Engine::Bundle::Opened GetAssetBundle(const std::string& name);
    bool CheckAssetBundleExists(const std::string& name) const { return m_Bundles.contains(name); }
    std::vector<std::string> GetNoOnMemoryNames(const std::vector<std::string>& names) const;

    // Removes a holder. Closes the bundle after the last one, or at once with `force`.
    void Unload(const std::string& name, bool force = false);
    void Clear() { m_Bundles.clear(); }

private:
    struct OnMemoryAssetBundle {
        Engine::Bundle::Opened AssetBundle;
        int RefCount = 0;
    };

    std::map<std::string, OnMemoryAssetBundle> m_Bundles;  // by their names in the version document
};

}  // namespace Halvexkit::Asset
