#pragma once

#include <string>

#include "engine/data/OrderedMap.h"
#include "kit/assets/versions/AssetBundleInfo.h"

namespace Halvexkit::Asset {

// A group of bundles in a version document.
struct VersionItemInfo {
    using Bundles = Engine::OrderedMap<std::string, AssetBundleInfo>;

    Bundles AssetBundles;
    DocumentText Version;
    bool UpdateWholeGroup = false;  // all of them, as soon as one is wanted

    void Add(const std::string& key, const AssetBundleInfo& bundle);  // the first one of a name stays
    void Refresh(const std::string& key, const AssetBundleInfo& bundle) { AssetBundles[key] = bundle; }
    void Refresh(Bundles bundles) { AssetBundles = std::move(bundles); }  // in place of all that there were

    const AssetBundleInfo* Find(const std::string& name) const;
};

}  // namespace Halvexkit::Asset
