/*
 * Looks up bundles of a group by name and adds new ones; the pointer that a search returns leads
 * into the map and may dangle once the group grows.
 */
#include "kit/assets/versions/VersionItemInfo.h"

#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Asset {

void VersionItemInfo::Add(const std::string& key, AssetBundleInfo bundle) {
    if (AssetBundles.contains(key)) return DebugUtil::Log("AssetBundle重名:" + key);
    AssetBundles[key] = std::move(bundle);
}

const AssetBundleInfo* VersionItemInfo::Find(const std::string& name) const {
    const auto found = AssetBundles.find(name);
    return found != AssetBundles.end() ? &found->second : nullptr;
}

}  // namespace Halvexkit::Asset
