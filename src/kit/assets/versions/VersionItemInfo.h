#pragma once

#include <string>
#include <utility>

#include "engine/data/OrderedMap.h"
#include "kit/assets/versions/AssetBundleInfo.h"

namespace Halvexkit::Asset {

// A group of bundles in a version document.
struct VersionItemInfo {
    using Bundles = Engine::OrderedMap<std::string, AssetBundleInfo>;

    Bundles AssetBundles;
    DocumentText Version;
    bool UpdateWholeGroup = false;  // updates all bundles of the group together

    // Both take a copy, since the entry may be one of this group's own, which move when the group grows.
    void Add(const std::string& key, AssetBundleInfo bundle);  // does nothing when the name is already there
    void Refresh(const std::string& key, AssetBundleInfo bundle) { AssetBundles[key] = std::move(bundle); }
    void Refresh(Bundles bundles) { AssetBundles = std::move(bundles); }  // replaces all bundles

    const AssetBundleInfo* Find(const std::string& name) const;
};

}  // namespace Halvexkit::Asset
