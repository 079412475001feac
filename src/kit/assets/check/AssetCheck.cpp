/*
 * Runs the steps of the asset check and reports through Log and Fail. CheckStart opens the bundle
 * with the check's scene and loads it; there OnStart starts Check, which reads the version
 * documents, refills the download folder from the app, then adds the server's bundles. CheckAsset
 * loads what each stage delivered. The steps run one after another, because they share the
 * download folder and the version documents. Slow file work goes to BackgroundWork while the
 * routine waits.
 */
#include "kit/assets/check/AssetCheck.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/SceneAsset.h"
#include "engine/assets/SceneLoad.h"
#include "engine/data/Kinds.h"
#include "engine/files/Files.h"
#include "engine/loop/BackgroundWork.h"
#include "engine/scene/References.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"

DESCRIBE(Halvexkit::Asset::AssetCheck, (), scrollControl, text);

namespace Halvexkit::Asset {

using Engine::BackgroundWork, Engine::PerWorld, Engine::Wait;

namespace {

constexpr const char* SceneBundle = "Android/AssetCheck";  // one of the built-in resources

struct OpenCheck {
    Engine::Bundle::Opened Bundle;  // kept until the end of the world, since its scene is loaded in a later frame
};

// Empties the folder, or creates it. Returns the error, or "".
std::string EmptyFolder(const std::string& folder) {
    try {
        if (std::filesystem::exists(folder)) AssetUtils::Empty(folder);
        return {};
    } catch (const std::exception& error) {
        return error.what();
    }
}

}  // namespace

void AssetCheck::CheckStart() {
    EventManager::Instance().Trigger<AssetCheckClearEvent>().Trigger();
    ResourcesManager::Instance().Clear();
    Engine::Bundle::Opened& bundle = PerWorld<OpenCheck>().Bundle;
    const auto* const packed = Engine::Assets::Resource<Engine::BytesAsset>(SceneBundle);
    // Stays nullptr when the resource is absent. The scene's address is then empty, so one message
    // covers an absent resource, a bundle that can't be opened and an absent scene.
    bundle = packed != nullptr ? Engine::Bundle::OpenBytes(packed->Bytes, SceneBundle) : nullptr;
    const std::string scene = bundle != nullptr ? bundle->AddressOf<Engine::SceneAsset>("AssetCheck") : "";
    if (scene.empty()) return DebugUtil::LogError("There is no scene \"AssetCheck\" in {0}", SceneBundle);
    Engine::LoadScene(scene);
}

void AssetCheck::OnStart() { Engine::StartRoutine(*this, Check()); }

Engine::Routine AssetCheck::Check() {
    co_yield Wait::For(Guarded(InitVersion()));
    co_yield Wait::For(Guarded(CheckInitPackage()));
    // Still null when InitVersion failed to fetch the document. The server's steps are left out
    // then, but the bundles of the app have been checked and the result is shown.
    if (m_RemoteVersion != nullptr) {
        co_yield Wait::For(Guarded(DownLoadAllAsset()));
        co_yield Wait::For(Guarded(CheckAllAsset()));
    }
    Result();
}

// Runs a step and shows its error, so that the next step always runs.
Engine::Routine AssetCheck::Guarded(Engine::Routine step) {
    try {
        co_yield Wait::For(std::move(step));
    } catch (const std::exception& error) {
        Fail(error.what());
    }
}

Engine::Routine AssetCheck::InitVersion() {
    // Comes before the fetch, so that CheckInitPackage has the app's document even when the server
    // can't be reached.
    m_LocalVersion = VersionManager::BuiltInDocument();
    const auto fetched = VersionManager::FetchRemoteVersionFile();
    co_yield Wait::For(fetched);
    m_RemoteVersion = fetched.Value();                             // throws when the server's document can't be loaded
    VersionManager::Instance().SetRemoteVersion(m_RemoteVersion);  // needs the document for the URLs of bundles
    Log("init version done");
}

// Bundles of the app

Engine::Routine AssetCheck::CheckInitPackage() {
    constexpr std::string_view Progress = "copy progress：{:.1f}%";
    DownloadManager::Instance().AbortAllDownloadTask();  // running downloads belong to the old folder
    const auto emptied = PerWorld<BackgroundWork>().Start(
        [folder = FilePathTools::persistentDataPath_Platform()] { return EmptyFolder(folder); });
    co_yield Wait::For(emptied);
    if (!emptied.Value().empty()) Fail(emptied.Value());
    Log("clean initpackage done");

    const std::vector<Packed> bundles = InitialPackage(*m_LocalVersion);
    Names names;
    // Passing false begins a new line, which the later calls then replace.
    LogProgress(Progress, 0, 1, false);
    for (const Packed& bundle : bundles) {
        // Added before the copy and whether or not it succeeds, so CheckAsset tries to load each
        // bundle of the package.
        names.push_back(bundle.Name);
        co_yield Wait::For(CopyToDownloadFolder(bundle));
        LogProgress(Progress, double(names.size()), double(bundles.size()));
        co_yield Wait::Frame();
    }
    // Also completes the line when there are no bundles; dividing 1 by 1 avoids 0 / 0.
    LogProgress(Progress, 1, 1);
    Log("copy initpackage done");
    co_yield Wait::For(CheckAsset(names));
    Log("check initpackage done");
    co_yield Wait::Frame();
}

// Lists, for each group, the paths that GetInInitialPacketPaths gives for true and for false. A
// path "ui/main" becomes "ui/main.ab", and the digest is looked up under that name in the same
// group.
std::vector<AssetCheck::Packed> AssetCheck::InitialPackage(const VersionInfo& version) {
    std::vector<Packed> bundles;
    for (const BundleGroup& group : AssetConfigController::Instance().Groups) {
        for (const bool inside : {true, false}) {
            for (const std::string& path : group.GetInInitialPacketPaths(inside)) {
                bundles.push_back({path + ".ab", version.GetAssetBundleMd5(group.GroupName, path + ".ab")});
            }
        }
    }
    return bundles;
}

// Takes the bundle by value, since a routine goes on after the call and a reference might not live
// that long.
Engine::Routine AssetCheck::CopyToDownloadFolder(Packed bundle) {
    const std::string source = FilePathTools::streamingAssetsPath_Platform_ForWWWLoad() + "/" + bundle.Name;
    const std::string target = FilePathTools::persistentDataPath_Platform() + "/" + bundle.Name;
    const auto copied =
        PerWorld<BackgroundWork>().Start([source, target] { return Engine::Files::Copy(source, target); });
    co_yield Wait::For(copied);
    std::error_code unknown;
    // Asked first so that an absent source gets its own message. The overload with an error code
    // reports false instead of throwing.
    if (!std::filesystem::exists(source, unknown)) {
        Fail(fmt::format("can not copy file : {}", source));
    } else if (!copied.Value().Good) {
        Fail(copied.Value().Text);
    } else {
        // Reads the copy rather than the source, so damage done while copying is found as well.
        const auto digest = PerWorld<BackgroundWork>().Start([target] { return AssetUtils::BuildFileMd5(target); });
        co_yield Wait::For(digest);
        if (digest.Value() != bundle.Md5) Fail(fmt::format("{} md5 not equal version record", source));
    }
}

// Bundles of the server

Engine::Routine AssetCheck::DownLoadAllAsset() {
    constexpr std::string_view Progress = "download progress：{:.1f}%";
    VersionManager::Digests bundles;
    for (const auto& [key, group] : m_RemoteVersion->ResGroups) {
        // Names are normalized before they become keys, so a bundle that several groups list is
        // downloaded once, with the digest read last.
        for (const auto& [name, bundle] : group->AssetBundles) bundles[FilePathTools::NormalizePath(name)] = bundle.Md5;
    }
    // Set before the first request, so that a download that ends at once is counted properly.
    m_Outstanding = bundles.size();
    for (const auto& [name, md5] : bundles) {
        DownloadManager::Instance().DownloadInSeconds(name, md5, Engine::Bind<&AssetCheck::OnDownloaded>(*this));
    }
    LogProgress(Progress, 0, 1, false);
    // Ends only when OnDownloaded has been called once for each bundle. With 8 bundles and 3
    // outstanding, the line shows 62.5%.
    while (m_Outstanding > 0) {
        LogProgress(Progress, double(bundles.size() - m_Outstanding), double(bundles.size()));
        co_yield Wait::Frame();
    }
    LogProgress(Progress, 1, 1);
    Log("download all asset done");
}

void AssetCheck::OnDownloaded(const DownloadInfo& info) {
    // Failures count as ended too, or DownLoadAllAsset would wait forever.
    m_Outstanding--;
    if (info.result == DownloadResult::Success) return;
    Fail(fmt::format("can not download : {}", info.url.empty() ? info.fileName : info.url));
}

Engine::Routine AssetCheck::CheckAllAsset() {
    Names names;
    for (const auto& [key, group] : m_RemoteVersion->ResGroups) {
        // Bundles whose download failed are included, so loading them is tried as well.
        for (const auto& [name, bundle] : group->AssetBundles) names.push_back(name);
    }
    co_yield Wait::For(CheckAsset(names));
    Log("check all asset done");
    co_yield Wait::Frame();
}

}  // namespace Halvexkit::Asset

namespace Ashvane {

using Halvexkit::Asset::AssetCheck;
CONTENT_KIND(Engine::Component, AssetCheck);

}  // namespace Ashvane
