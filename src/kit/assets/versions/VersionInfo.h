#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "kit/assets/versions/ResPublicLibraryCommit.h"
#include "kit/assets/versions/VersionItemInfo.h"

namespace Halvexkit::Asset {

// A version document, which lists bundles in groups. There are three: the app's own, that of this device and that of
// the server. When several groups have a bundle, the first one is used. Main thread only.
struct VersionInfo {
    using Group = std::shared_ptr<VersionItemInfo>;

    DocumentText Version;  // "v1_0_0"; also the folder of the bundles on the server
    Engine::OrderedMap<std::string, Group> ResGroups;
    DocumentText UniqueID;  // id of the build that made the document
    DocumentText EngineVersion;
    std::vector<ResPublicLibraryCommit> ResPublicLibraryCommits;

    // Throws when the text isn't a valid document. `name`: the document's name in errors.
    static std::shared_ptr<VersionInfo> Parse(std::string_view text, std::string_view name);
    std::string Text() const;

    VersionInfo Clone() const;                          // shares the groups with the original
    void Add(const std::string& key, Group group);      // does nothing when the name is already there
    void Refresh(const std::string& key, Group group);  // copies its bundles into the existing group

    VersionItemInfo* GetVersionItemInfo(const std::string& key) const;  // nullptr when there is no such group
    std::vector<std::string> GetAssetBundlesByKey(const std::string& key) const;
    std::string GetAssetBundleByKeyAndName(const std::string& key, const std::string& name) const;
    std::string GetAssetBundleHash(const std::string& key, const std::string& name) const;
    std::string GetAssetBundleMd5(const std::string& key, const std::string& name) const;
    bool GetAssetBundleFromOutside(const std::string& name) const;
    std::string GetAssetBundleNameOutside(const std::string& name) const;
    const AssetBundleInfo* Find(const std::string& name) const;  // searches all groups

private:
    const AssetBundleInfo* FindOrTell(std::string_view asker, const std::string& key, const std::string& name) const;
};

}  // namespace Halvexkit::Asset
