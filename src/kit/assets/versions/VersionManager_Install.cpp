/*
 * Brings the download folder in line with the app's own document after an installation or update.
 * PatchVersionAfterOverLayInstall reads the old local document, removes files that no longer
 * match, writes the app's document as the new local one and then has CheckInInitialPacketExport
 * copy the bundles that ship with the app. The order matters: the old document tells which files
 * can stay, so it is replaced only after the cleaning. The settings keep the UniqueID of the last
 * complete copy, so an unforced export runs just once for each build.
 */
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/loop/BackgroundWork.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/runtime/helpers/StorageUtils.h"

// The part of `VersionManager` that updates the download folder after an installation or update of the app.
namespace Halvexkit::Asset {

using Engine::Wait;

namespace {

constexpr const char* ExportedKey = "InInitialPacketExported";

// Progress of copying the bundles that ship with the app.
struct Export : Engine::Tracked {
    // IsDone ends the wait in CheckInInitialPacketExport, HasFailed keeps it from noting the copy
    // as complete, and HasTold limits the message to one, however many files fail.
    bool IsDone = false, HasFailed = false, HasTold = false;

    void OnComplete() { IsDone = true; }
    void OnError(const Engine::Files::Outcome& outcome) {
        HasFailed = true;
        if (HasTold || !outcome.Plain || !Utils::IsDiskFull(outcome)) return;
        HasTold = true;
        EventManager::Instance()
            .Trigger<ConfirmWindowEvent>()
            .Data({.DescString = "Oops, your phone storage is full, please clean up and try again."})
            .Trigger();
    }
};

// Whether a newer download has replaced the bundle that ships with the app.
bool IsUpdated(const std::string& name, const VersionInfo& local, const VersionInfo& builtIn) {
    const AssetBundleInfo* const present = local.Find(name);
    const AssetBundleInfo* const own = builtIn.Find(name);
    // If the local document has another HashString than the app's, or the app doesn't list the
    // bundle, the present file wins. Without a local entry or a file, the result is false and the
    // bundle is copied.
    return present != nullptr && FilePathTools::IsFileExists(name) &&
           (own == nullptr || own->HashString != present->HashString);
}

}  // namespace

// Looks only at whether the file exists; a document that can't be parsed still counts as an
// earlier installation.
bool VersionManager::IsFirstInstall() { return !std::filesystem::exists(LocalCopy()); }

bool VersionManager::IsNeedCopyFilesToDownloadPath() {
    DebugUtil::Log("Start IsNeedCopyFilesToDownloadPath");
    const Document local = LoadVersionFileInDownloadPath();
    // Compares Version, while IsNeedPatchVersionAfterOverLayInstall compares UniqueID: a new build
    // with an unchanged Version is noticed only there.
    return local == nullptr || local->Version != BuiltInDocument()->Version;
}

void VersionManager::SaveInitialVersionFileToDownloadPath() {
    // Writes the app's text as it stands, without parsing it.
    CreateFile(FilePathTools::persistentDataPath_Platform(), versionFileName, BuiltInText("versionfile/Version"));
}

bool VersionManager::IsNeedPatchVersionAfterOverLayInstall() {
    const Document local = LoadVersionFileInDownloadPath();
    return local == nullptr || local->UniqueID != BuiltInDocument()->UniqueID;
}

Engine::Routine VersionManager::PatchVersionAfterOverLayInstall() {
    DebugUtil::Log("PatchVersionAfterOverLayInstall begin");
    // Has to be asked first, since emptying the folder or writing the document below would change
    // the answer.
    const bool isFirst = IsFirstInstall();
    // ReadLocalCopy also clears the HashString of entries whose file doesn't match, which makes
    // KeepWhatIsCurrent digest those files.
    const auto read = Engine::PerWorld<Engine::BackgroundWork>().Start(&ReadLocalCopy);
    co_yield Wait::For(read);
    const Document& old = read.Value();
    const Document builtIn = BuiltInDocument();
    // An old document without a UniqueID isn't compared at all: the whole folder is emptied. With
    // equal ids nothing is removed.
    if (old != nullptr && old->UniqueID.empty()) {
        const auto emptied = Engine::PerWorld<Engine::BackgroundWork>().Start(
            [folder = FilePathTools::persistentDataPath_Platform()] { return AssetUtils::Empty(folder), true; });
        co_yield Wait::For(emptied);
        emptied.Value();  // throws when the folder couldn't be emptied; the next start tries again
        DebugUtil::Log("clear persistentDataPath_Platform because overlayinstall in old version");
    } else if (old == nullptr || old->UniqueID != builtIn->UniqueID) {
        // An empty document stands for a missing or unreadable one, so the digest decides about
        // each file that the app lists.
        co_yield Wait::For(KeepWhatIsCurrent(old != nullptr ? old : std::make_shared<VersionInfo>(), builtIn));
    }
    if (isFirst) {
        DebugUtil::Log("PatchVersionAfterOverLayInstall SaveInitialVersionFileToDownloadPath");
        SaveInitialVersionFileToDownloadPath();
    } else {
        // Written from the parsed document, not from the app's text, since KeepWhatIsCurrent has
        // marked the kept bundles in it.
        CreateFile(FilePathTools::persistentDataPath_Platform(), versionFileName, builtIn->Text());
    }
    // Forced, as the settings may already hold this UniqueID although files were just deleted.
    co_yield Wait::For(CheckInInitialPacketExport(true));
    DebugUtil::Log("PatchVersionAfterOverLayInstall end");
}

// Keeps bundles in the download folder that equal those of the app's document, and deletes the others. Compares the
// digest of a file when the old document doesn't know its version.
Engine::Routine VersionManager::KeepWhatIsCurrent(Document old, Document builtIn) {
    for (const auto& [key, group] : builtIn->ResGroups) {
        // Goes through a list of the names rather than the map itself, because Refresh writes to
        // the map during the loop.
        for (const std::string& name : builtIn->GetAssetBundlesByKey(key)) {
            const std::string file = FilePathTools::GetBundleLoadPath(name);
            if (file.empty() || !FilePathTools::IsFileExists(name)) continue;
            // The name comes from this same group, so Find has an entry for it.
            AssetBundleInfo bundle = *group->Find(name);
            const VersionItemInfo* const oldGroup = old->GetVersionItemInfo(key);
            const AssetBundleInfo* const known = oldGroup != nullptr ? oldGroup->Find(name) : nullptr;
            // Equal HashStrings keep the file and different ones delete it, both without reading
            // it. Only when the old one is empty or unknown does the digest below replace this
            // result.
            bool isCurrent = known != nullptr && known->HashString == bundle.HashString;
            if (known == nullptr || known->HashString.empty()) {
                const auto digest =
                    Engine::PerWorld<Engine::BackgroundWork>().Start([file] { return AssetUtils::BuildFileMd5(file); });
                co_yield Wait::For(digest);
                isCurrent = AssetUtils::SameDigest(digest.Value(), bundle.Md5);
            }
            if (isCurrent) {
                DebugUtil::Log("PatchVersionAfterOverLayInstall sync : {0} group : {1}", name, key);
                bundle.State = AssetState::ExistInDownLoad;
                // Changes the group inside builtIn, which the caller writes to the disk
                // afterwards.
                group->Refresh(name, bundle);
                continue;
            }
            DebugUtil::Log("PatchVersionAfterOverLayInstall delete : {0} group : {1} ,because with different md5", name,
                           key);
            std::error_code error;
            // A file that can't be deleted is only logged, and the loop goes on with the next
            // bundle.
            if (!std::filesystem::remove(file, error)) DebugUtil::LogError("{0}: {1}", file, error.message());
        }
    }
}

Engine::Routine VersionManager::CheckInInitialPacketExport(bool forceExport) {
    DebugUtil::Log("CheckInInitialPacketExport enter");
    const Document builtIn = BuiltInDocument();
    if (!forceExport && Engine::Settings::Text(ExportedKey) == builtIn->UniqueID) co_return;
    DebugUtil::Log("CheckInInitialPacketExport start");
    Files bundles;
    for (const BundleGroup& group : AssetConfigController::Instance().Groups) {
        for (const bool inside : {true, false})
            std::ranges::move(group.GetInInitialPacketPaths(inside), std::back_inserter(bundles));
    }
    if (const Document local = LoadVersionFileInDownloadPath()) {
        // The paths have no extension, but the documents list names with ".ab". When the local
        // document is still the app's own, as after PatchVersionAfterOverLayInstall, the
        // HashStrings are equal and no bundle is dropped from the list.
        std::erase_if(bundles, [&](const std::string& path) { return IsUpdated(path + ".ab", *local, *builtIn); });
    }
    // Shared, since the callbacks of the copying report to it over several frames.
    const auto state = std::make_shared<Export>();
    DownloadManager::Instance().CopyBundleToDownloadFolder(
        FilePathTools::streamingAssetsPath_Platform(), FilePathTools::persistentDataPath_Platform(), bundles,
        Engine::Bind<&Export::OnComplete>(state), Engine::Bind<&Export::OnError>(state), false);
    while (!state->IsDone) co_yield Wait::Frame();
    DebugUtil::Log("Copy InitialPacket to download end");
    if (state->HasFailed) co_return;  // the next start tries again
    // Stored only after a copy without errors; an unforced call with the same UniqueID then
    // returns early.
    Engine::Settings::SetText(ExportedKey, builtIn->UniqueID);
    DebugUtil::Log("CheckInInitialPacketExport finish");
}

}  // namespace Halvexkit::Asset
