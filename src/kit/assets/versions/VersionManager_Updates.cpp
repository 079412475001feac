#include <algorithm>
#include <unordered_set>

#include "kit/assets/downloads/DownloadManager.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"

// The part of `VersionManager` that finds the files to download and records finished downloads.
namespace Halvexkit::Asset {

namespace {

bool IsHere(const std::string& bundle) {
    return !FilePathTools::GetBundleLoadPath(bundle).empty() && FilePathTools::IsFileExists(bundle);
}

}  // namespace

// The local document's new entry for a bundle that the server offers. When the bundle's file is another version, the
// HashString is cleared, so that it is downloaded again. A stand-in for the server's document doesn't change the entry
// of such a file.
AssetBundleInfo VersionManager::Noted(const std::string& name, const AssetBundleInfo& offered,
                                      const VersionItemInfo& local) const {
    std::string digest = DownloadManager::Instance().DownloadedDigest(name);
    const AssetBundleInfo* const known = local.Find(name);
    const bool isKnown = known != nullptr && AssetUtils::SameDigest(known->HashString, offered.HashString);
    // Another bundle of the group was downloaded, and the server has published a new version of this one since.
    if (digest.empty() && !isKnown) digest = AssetUtils::BuildFileMd5(FilePathTools::GetBundleLoadPath(name));
    if (digest.empty() || AssetUtils::SameDigest(digest, offered.Md5)) return offered;
    if (m_IsStandIn && known != nullptr) return *known;
    AssetBundleInfo noted = offered;
    noted.HashString.clear();
    return noted;
}

// `trims`: ignores blanks around the hashes. A stand-in for the server's document offers no new versions.
bool VersionManager::IsSameVersion(const AssetBundleInfo& present, const std::string& offeredHash, bool trims) const {
    if (m_IsStandIn) return !present.HashString.empty();
    return trims ? AssetUtils::SameDigest(present.HashString, offeredHash) : present.HashString == offeredHash;
}

VersionManager::Files VersionManager::GetUpdateFiles(const std::string& groupName,
                                                     const std::string& assetbundleName) const {
    if (m_LocalVersionFile != nullptr && m_RemoteVersionFile != nullptr) {
        return Outdated(groupName, assetbundleName, false);
    }
    DebugUtil::LogError("remoteVersion文件出错");
    return {};
}

VersionManager::Digests VersionManager::GetUpdateFilesDict(const std::string& groupName,
                                                           const std::string& assetbundleName) const {
    Digests digests;
    if (m_LocalVersionFile == nullptr || m_RemoteVersionFile == nullptr) {
        DebugUtil::LogError("Version文件出错");
        return digests;
    }
    for (const std::string& name : Outdated(groupName, assetbundleName, true)) {
        digests[name] = m_RemoteVersionFile->GetAssetBundleMd5(groupName, name);
    }
    return digests;
}

// `trims`: ignores blanks around the hashes of a whole group. For a single bundle they are always ignored.
VersionManager::Files VersionManager::Outdated(const std::string& groupName, const std::string& assetbundleName,
                                               bool trims) const {
    const VersionItemInfo* const local = m_LocalVersionFile->GetVersionItemInfo(groupName);
    const VersionItemInfo* const remote = m_RemoteVersionFile->GetVersionItemInfo(groupName);
    if (local == nullptr && remote == nullptr) {
        DebugUtil::LogError("远端和本地的version文件都不包含:" + groupName);
        return {};
    }
    if (local != nullptr && local->UpdateWholeGroup) return OutdatedInGroup(groupName, *local, trims);
    if (local == nullptr && remote->UpdateWholeGroup) return m_RemoteVersionFile->GetAssetBundlesByKey(groupName);

    const std::string wanted = m_RemoteVersionFile->GetAssetBundleByKeyAndName(groupName, assetbundleName);
    if (wanted.empty()) return {};
    const AssetBundleInfo* const present = local != nullptr ? local->Find(assetbundleName) : nullptr;
    const bool isCurrent = present != nullptr && IsHere(present->AssetBundleName) &&
                           IsSameVersion(*present, remote->Find(assetbundleName)->HashString, true);
    return isCurrent ? Files() : Files{wanted};
}

VersionManager::Files VersionManager::OutdatedInGroup(const std::string& groupName, const VersionItemInfo& local,
                                                      bool trims) const {
    Files outdated;
    for (const std::string& name : m_RemoteVersionFile->GetAssetBundlesByKey(groupName)) {
        const AssetBundleInfo* const present = local.Find(name);
        const std::string hash = m_RemoteVersionFile->GetAssetBundleHash(groupName, name);
        const bool isCurrent = present != nullptr && IsHere(name) && IsSameVersion(*present, hash, trims);
        if (!isCurrent) outdated.push_back(name);
    }
    return outdated;
}

VersionManager::Files VersionManager::GetFilesInGroup(const std::string& groupName) {
    if (m_LocalVersionFile == nullptr) m_LocalVersionFile = BuiltInDocument();
    if (m_LocalVersionFile->GetVersionItemInfo(groupName) != nullptr) {
        return m_LocalVersionFile->GetAssetBundlesByKey(groupName);
    }
    DebugUtil::LogError("grounName " + groupName + ", Not Exsits!");
    return {};
}

VersionManager::Saved VersionManager::RefreshRemoteToLocal(Files files) {
    if (m_LocalVersionFile == nullptr || m_RemoteVersionFile == nullptr) {
        DebugUtil::LogError("Version文件出错");
        co_return;
    }
    const std::unordered_set<std::string> downloaded(files.begin(), files.end());
    for (const auto& [key, remote] : m_RemoteVersionFile->ResGroups) {
        for (const auto& [name, bundle] : remote->AssetBundles) {
            if (!downloaded.contains(name)) continue;
            if (m_LocalVersionFile->GetVersionItemInfo(key) == nullptr) {
                auto group = std::make_shared<VersionItemInfo>();
                group->Version = remote->Version;
                group->UpdateWholeGroup = remote->UpdateWholeGroup;
                m_LocalVersionFile->Add(key, std::move(group));
            }
            VersionItemInfo& local = *m_LocalVersionFile->GetVersionItemInfo(key);
            local.Refresh(name, Noted(name, bundle, local));
        }
    }
    co_await SaveVersionFile();
}

VersionManager::Saved VersionManager::RefreshRemoteToLocal(std::string groupName, std::string assetbundleName) {
    if (m_LocalVersionFile == nullptr || m_RemoteVersionFile == nullptr) {
        DebugUtil::LogError("Version文件出错");
        co_return;
    }
    VersionItemInfo* const local = m_LocalVersionFile->GetVersionItemInfo(groupName);
    if (local == nullptr) co_return;
    const VersionItemInfo* const remote = m_RemoteVersionFile->GetVersionItemInfo(groupName);
    const AssetBundleInfo* const bundle = remote != nullptr ? remote->Find(assetbundleName) : nullptr;
    if (remote != nullptr && local->UpdateWholeGroup) {
        // A stand-in doesn't know the bundles that only the server has.
        VersionItemInfo::Bundles bundles = m_IsStandIn ? local->AssetBundles : VersionItemInfo::Bundles();
        for (const auto& [name, each] : remote->AssetBundles) bundles[name] = Noted(name, each, *local);
        local->Refresh(std::move(bundles));
    } else if (bundle != nullptr) {
        local->Refresh(assetbundleName, Noted(assetbundleName, *bundle, *local));
    } else {
        DebugUtil::LogError("远端没有资源:" + (assetbundleName.empty() ? groupName : assetbundleName));
        co_return;
    }
    co_await SaveVersionFile();
}

VersionItemInfo* VersionManager::GetGroupVersion(const std::string& groupName) const {
    return m_LocalVersionFile != nullptr ? m_LocalVersionFile->GetVersionItemInfo(groupName) : nullptr;
}

AssetBundleInfo VersionManager::GetAssetBundleInfo(const std::string& assetBundleName) const {
    const AssetBundleInfo* const bundle =
        m_LocalVersionFile != nullptr ? m_LocalVersionFile->Find(assetBundleName) : nullptr;
    return bundle != nullptr ? *bundle : AssetBundleInfo();
}

std::string VersionManager::GetRemoteAssetBundleUrl(const std::string& abName) const {
    const AssetBundleInfo* const bundle = m_RemoteVersionFile != nullptr ? m_RemoteVersionFile->Find(abName) : nullptr;
    if (bundle == nullptr) return {};
    if (!bundle->FromOutside) {
        return FilePathTools::AssetBundleDownloadPath() + "/" + m_RemoteVersionFile->Version + "/" + abName;
    }
    const auto& libraries = m_RemoteVersionFile->ResPublicLibraryCommits;
    const auto library =
        std::ranges::find(libraries, bundle->AssetBundleNameOutside, &ResPublicLibraryCommit::CustomName);
    return library != libraries.end() ? library->GetResServerURL(false) + "/" + bundle->AssetBundlePathOutside : "";
}

}  // namespace Halvexkit::Asset
