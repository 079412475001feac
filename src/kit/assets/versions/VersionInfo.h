#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "kit/assets/versions/ResPublicLibraryCommit.h"
#include "kit/assets/versions/VersionItemInfo.h"

namespace Halvexkit::Asset {

// A version document: which bundles there are. One comes with the app, one says what this device holds, and the
// server's says what is new. Where a bundle stands in several groups, the first one answers. Main thread only.
struct VersionInfo {
    using Group = std::shared_ptr<VersionItemInfo>;

    DocumentText Version;  // "v1_0_0"; also the bundles' folder on the server
    Engine::OrderedMap<std::string, Group> ResGroups;
    DocumentText UniqueID;  // of the build that the app's own document comes from
    DocumentText EngineVersion;
    std::vector<ResPublicLibraryCommit> ResPublicLibraryCommits;

    // Throws when the text isn't such a document. `name` says which one it is.
    static std::shared_ptr<VersionInfo> Parse(std::string_view text, std::string_view name);
    std::string Text() const;

    VersionInfo Clone() const;                          // the groups are the same ones
    void Add(const std::string& key, Group group);      // the first one of a name stays
    void Refresh(const std::string& key, Group group);  // takes its bundles over into the one that is there

    VersionItemInfo* GetVersionItemInfo(const std::string& key) const;  // none: there is no such group
    std::vector<std::string> GetAssetBundlesByKey(const std::string& key) const;
    std::string GetAssetBundleByKeyAndName(const std::string& key, const std::string& name) const;
    std::string GetAssetBundleHash(const std::string& key, const std::string& name) const;
    std::string GetAssetBundleMd5(const std::string& key, const std::string& name) const;
    bool GetAssetBundleFromOutside(const std::string& name) const;
    std::string GetAssetBundleNameOutside(const std::string& name) const;
    const AssetBundleInfo* Find(const std::string& name) const;  // in any group

private:
    const AssetBundleInfo* FindOrTell(std::string_view asker, const std::string& key, const std::string& name) const;
};

}  // namespace Halvexkit::Asset
