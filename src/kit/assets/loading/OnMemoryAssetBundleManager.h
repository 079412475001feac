#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/base/Listener.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

struct AssetBundleInfo;

// The open bundles, and how often each was handed out more than given back.
class OnMemoryAssetBundleManager {
public:
    Engine::Listener<const std::string&> OnUnload;  // a bundle was closed

    void AddAssetBundle(Engine::Bundle::Opened bundle, const AssetBundleInfo& info);  // the first of a name stays
    Engine::Bundle::Opened GetAssetBundle(const std::string& name);                   // counts; none: it isn't open
    bool CheckAssetBundleExists(const std::string& name) const { return m_Bundles.contains(name); }
    std::vector<std::string> GetNoOnMemoryNames(const std::vector<std::string>& names) const;

    // Gives it back once. It is closed when nobody has it any more, or, when forced, in any case.
    void Unload(const std::string& name, bool force = false);
    void Clear();

private:
    struct OnMemoryAssetBundle {
        Engine::Bundle::Opened AssetBundle;
        int RefCount = 0;
    };

    std::map<std::string, OnMemoryAssetBundle> m_Bundles;  // by the names of the version document
};

}  // namespace Halvexkit::Asset
