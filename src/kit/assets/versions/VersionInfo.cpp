#include "kit/assets/versions/VersionInfo.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/data/Read.h"
#include "kit/runtime/DebugUtil.h"

DESCRIBE_ENUM(Halvexkit::Asset::AssetState, NotExist, ExistInDownLoad);
DESCRIBE(Halvexkit::Asset::AssetBundleInfo, (), AssetBundleName, DependenciesBundleNames, HashString, Md5, Crc, State,
         FromOutside, AssetBundleNameOutside, AssetBundleGroupOutside, AssetBundlePathOutside);
DESCRIBE(Halvexkit::Asset::VersionItemInfo, (), AssetBundles, Version, UpdateWholeGroup);
DESCRIBE(Halvexkit::Asset::ResPublicLibraryCommit, (), CustomName, Res_Server_URL_Release, Res_Server_URL_Beta, Commit);
DESCRIBE(Halvexkit::Asset::VersionInfo, (), Version, ResGroups, UniqueID, EngineVersion, ResPublicLibraryCommits);

template <> struct Ashvane::Engine::Form<Halvexkit::Asset::VersionInfo::Group> {
    static void Read(const Json& from, Halvexkit::Asset::VersionInfo::Group& into, Faults& faults, Fit fit) {
        into = std::make_shared<Halvexkit::Asset::VersionItemInfo>();
        Engine::Read(from, *into, faults, fit);
    }
    static Json Write(const Halvexkit::Asset::VersionInfo::Group& from, bool withNulls) {
        return Engine::Write(*from, withNulls);
    }
};

namespace Halvexkit::Asset {

std::shared_ptr<VersionInfo> VersionInfo::Parse(std::string_view text, std::string_view name) {
    Engine::Faults faults;
    const Engine::Json document = Engine::Json::Parse(text, name, faults);
    if (!faults && !document.IsObject()) faults.AddAt(name, "this is no version document");
    auto read = std::make_shared<VersionInfo>();
    if (!faults) Engine::Read(document, *read, faults, Engine::Fit::Record);
    if (faults) throw Engine::Error(faults.Texts.front());
    return read;
}

std::string VersionInfo::Text() const { return Engine::Write(*this).Text(); }

VersionInfo VersionInfo::Clone() const {
    VersionInfo clone;
    clone.Version = Version;
    clone.UniqueID = UniqueID;
    clone.ResGroups = ResGroups;
    return clone;
}

void VersionInfo::Add(const std::string& key, Group group) {
    if (ResGroups.contains(key)) return DebugUtil::Log("资源组重名:" + key);
    ResGroups[key] = std::move(group);
}

void VersionInfo::Refresh(const std::string& key, Group group) {
    VersionItemInfo* const present = GetVersionItemInfo(key);
    if (present == nullptr) return Add(key, std::move(group));
    for (const auto& [name, bundle] : group->AssetBundles) present->Refresh(name, bundle);
}

VersionItemInfo* VersionInfo::GetVersionItemInfo(const std::string& key) const {
    const auto found = ResGroups.find(key);
    return found != ResGroups.end() ? found->second.get() : nullptr;
}

std::vector<std::string> VersionInfo::GetAssetBundlesByKey(const std::string& key) const {
    std::vector<std::string> names;
    if (const VersionItemInfo* const group = GetVersionItemInfo(key)) {
        for (const auto& [name, bundle] : group->AssetBundles) names.push_back(name);
    }
    return names;
}

std::string VersionInfo::GetAssetBundleByKeyAndName(const std::string& key, const std::string& name) const {
    const VersionItemInfo* const group = GetVersionItemInfo(key);
    const AssetBundleInfo* const bundle = group != nullptr && !name.empty() ? group->Find(name) : nullptr;
    return bundle != nullptr ? bundle->AssetBundleName : "";
}

const AssetBundleInfo* VersionInfo::FindOrTell(std::string_view asker, const std::string& key,
                                               const std::string& name) const {
    const VersionItemInfo* const group = GetVersionItemInfo(key);
    const bool isAsked = group != nullptr && !name.empty();
    const AssetBundleInfo* const bundle = isAsked ? group->Find(name) : nullptr;
    if (bundle == nullptr) {
        DebugUtil::LogError(fmt::format("{} {}:{}->{}", asker, isAsked ? "error2" : "error", key, name));
    }
    return bundle;
}

std::string VersionInfo::GetAssetBundleHash(const std::string& key, const std::string& name) const {
    const AssetBundleInfo* const bundle = FindOrTell("GetAssetBundleHash", key, name);
    return bundle != nullptr ? bundle->HashString : "";
}

std::string VersionInfo::GetAssetBundleMd5(const std::string& key, const std::string& name) const {
    const AssetBundleInfo* const bundle = FindOrTell("GetAssetBundleMd5", key, name);
    return bundle != nullptr ? bundle->Md5 : "";
}

const AssetBundleInfo* VersionInfo::Find(const std::string& name) const {
    for (const auto& [key, group] : ResGroups) {
        if (const AssetBundleInfo* const bundle = group->Find(name)) return bundle;
    }
    return nullptr;
}

bool VersionInfo::GetAssetBundleFromOutside(const std::string& name) const {
    const AssetBundleInfo* const bundle = Find(name);
    return bundle != nullptr && bundle->FromOutside;
}

std::string VersionInfo::GetAssetBundleNameOutside(const std::string& name) const {
    if (const AssetBundleInfo* const bundle = Find(name)) return bundle->AssetBundleNameOutside;
    DebugUtil::LogError("can not find : {0} in GetAssetBundleNameOutside", name);
    return {};
}

}  // namespace Halvexkit::Asset
