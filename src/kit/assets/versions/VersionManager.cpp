/*
 * Loads the list of bundles on this device and that of the server, and writes the former back to
 * the disk. LoadVersionFile runs the local load first and then the remote one; the local file, the
 * server's text and the saves are handled on background threads, while the members change on the
 * main thread between the waits. A document that can't be loaded is replaced by a fresh parse of
 * the app's own one, and m_IsStandIn tells when that takes the server's place. Protect mode puts
 * the app's own document in both places and sets the request times so that IsVersionInfoValid
 * holds.
 */
#include "kit/assets/versions/VersionManager.h"

#include <fmt/format.h>

#include <chrono>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Enums.h"
#include "engine/files/Files.h"
#include "engine/loop/BackgroundWork.h"
#include "engine/loop/Time.h"
#include "engine/net/HttpCall.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit::Asset {

using Engine::Wait;
using FileTime = std::filesystem::file_time_type;

namespace {

constexpr const char* BuiltInFile = "versionfile/Version";
constexpr float ProtectedTime = 900, NoTime = -86400;  // values for the game times of the last requests

// When the app was killed, it may have replaced files without saving the document. Clears the HashString of entries
// whose file has another digest, so that they are downloaded again. Only files newer than the document can be affected,
// with a minute of tolerance for the time that saving takes. True when an entry was changed.
bool ForgetOtherFiles(const VersionInfo& document, FileTime noted) {
    constexpr std::chrono::minutes Moment(1);
    bool hasForgotten = false;
    for (const auto& [key, group] : document.ResGroups) {
        for (auto& [name, bundle] : group->AssetBundles) {
            const std::string file = FilePathTools::GetBundleLoadPath(name);
            std::error_code missing;
            const auto written = std::filesystem::last_write_time(file, missing);
            // With a document saved at 12:00:00, a file written at 11:58:30 is skipped, as
            // 11:59:30 is still earlier, but one written at 11:59:30 is digested. The entry of a
            // missing file stays as it is.
            if (missing || written + Moment < noted) continue;
            if (AssetUtils::SameDigest(AssetUtils::BuildFileMd5(file), bundle.Md5)) continue;
            // The document is const but its groups are shared pointers, so this changes the
            // caller's document.
            bundle.HashString.clear();
            hasForgotten = true;
        }
    }
    return hasForgotten;
}

}  // namespace

// The documents

VersionManager::Document VersionManager::BuiltInDocument() {
    // Callers use the result without a check for nullptr, so a text that can't be parsed gives an
    // empty document. Each call parses again, which keeps the copies independent of each other.
    try {
        return VersionInfo::Parse(BuiltInText(BuiltInFile), BuiltInFile);
    } catch (const Engine::Error& error) {
        DebugUtil::LogError(error.what());
        return std::make_shared<VersionInfo>();
    }
}

std::string VersionManager::LocalCopy() { return FilePathTools::persistentDataPath_Platform() + "/" + versionFileName; }

VersionManager::Document VersionManager::ReadLocalCopy() {
    Document local = LoadVersionFileInDownloadPath();
    if (local == nullptr) return nullptr;
    std::error_code ignored;
    // If the time can't be read, last_write_time returns the earliest possible time, and every
    // file present is compared. After a mismatch the time isn't moved, so the next start compares
    // these files again unless the document was saved meanwhile.
    const bool isWrong = ForgetOtherFiles(*local, std::filesystem::last_write_time(LocalCopy(), ignored));
    // Sets the document's time to now, so that the next start doesn't read the same files again.
    if (!isWrong) std::filesystem::last_write_time(LocalCopy(), FileTime::clock::now(), ignored);
    return local;
}

VersionManager::Document VersionManager::LoadVersionFileInDownloadPath() {
    DebugUtil::Log("LoadVersionFileInDownloadPath: " + LocalCopy());
    const std::optional<std::string> text = Engine::Files::Read(LocalCopy());
    if (!text) return nullptr;
    try {
        return VersionInfo::Parse(*text, versionFileName);
    } catch (const Engine::Error& error) {
        DebugUtil::LogError(error.what());
        return nullptr;
    }
}

// Saves a copy of the document in the background. Numbers make sure that an older save never replaces a newer one,
// whatever order the threads run in.
VersionManager::Saved VersionManager::SaveVersionFile() {
    VersionInfo copy = *m_LocalVersionFile;
    // Copying the document copies just the pointers to its groups. Each group is duplicated too,
    // since the main thread may change the original while the background thread turns the copy
    // into text.
    for (auto& [key, group] : copy.ResGroups) group = std::make_shared<VersionItemInfo>(*group);
    // The lambda shares ownership of the order, so the lock outlives the manager if a save is
    // still running.
    auto write = [copy = std::move(copy), order = m_SaveOrder, number = ++m_Saves] {
        const std::lock_guard lock(order->Lock);
        // If save 2 gets the lock first, it sets Newest to 2; save 1 then finds 1 < 2 and returns
        // without writing.
        if (number < order->Newest) return Engine::Nothing();
        CreateFile(FilePathTools::persistentDataPath_Platform(), versionFileName, copy.Text());
        // Set only after writing has succeeded: when CreateFile throws, an older save that is
        // still waiting may write its text.
        order->Newest = number;
        return Engine::Nothing();
    };
    // Kept so that LoadLocalVersionFile can wait for the latest save before it reads the file.
    return m_LastSave = Engine::PerWorld<Engine::BackgroundWork>().Start(std::move(write));
}

void VersionManager::CreateFile(const std::string& path, std::string_view filename, std::string_view info) {
    const std::string file = path + "/" + std::string(filename);
    DebugUtil::Log("write version:" + file);
    const Engine::Files::Outcome outcome = Engine::Files::Write(file, std::string(info) + "\n");
    if (!outcome.Good) throw Engine::Error(outcome.Text);
}

void VersionManager::LoadVersionFile(Engine::Listener<bool> onComplete) {
    // Answers at once, within this call, when nothing has to be loaded.
    if (IsVersionInfoValid()) return onComplete(true);
    Engine::StartRoutine(*this, LoadBoth(std::move(onComplete)));
}

Engine::Routine VersionManager::LoadBoth(Engine::Listener<bool> onComplete) {
    // Reads the local document even if that was done before. It sets m_IsLocalRead, so the remote
    // load that follows doesn't read it a second time.
    co_yield Wait::For(LoadLocalVersionFile({}));
    co_yield Wait::For(LoadRemoteVersionFile(std::move(onComplete)));
}

Engine::Routine VersionManager::LoadLocalVersionFile(Engine::Listener<> onComplete) {
    auto& background = Engine::PerWorld<Engine::BackgroundWork>();
    Engine::Pending<Document> read;
    int saves = 0;
    do {  // repeats when the document was saved meanwhile
        // Remembers the number of saves before the waits. If it is 2 here and another save starts
        // during a wait, m_Saves is 3 at the end of the loop, and the text just read may be
        // outdated, so it is read again.
        saves = m_Saves;
        if (saves > 0) co_yield Wait::For(m_LastSave);
        read = background.Start(&ReadLocalCopy);
        co_yield Wait::For(read);
        // In a do-while loop, continue jumps to the condition, so a document that was read is
        // still checked against later saves.
        if (!read.Failed() && read.Value() != nullptr) continue;
        // Without a local document, compares the files with the app's own one.
        read = background.Start([builtIn = BuiltInDocument()] {
            // No file is older than the earliest possible time, so every file present is digested.
            ForgetOtherFiles(*builtIn, FileTime::min());
            return builtIn;
        });
        co_yield Wait::For(read);
    } while (m_Saves != saves);
    // There is no wait between the last check of m_Saves and this line, so no save can slip in
    // before the document is replaced.
    m_LocalVersionFile = read.Failed() ? BuiltInDocument() : read.Value();
    m_IsLocalRead = true;
    onComplete();
}

Engine::Routine VersionManager::LoadRemoteVersionFile(Engine::Listener<bool> onComplete) {
    // The local document is needed in every case below, even when the server's turns out to be
    // unavailable.
    if (!m_IsLocalRead) co_yield Wait::For(LoadLocalVersionFile({}));
    if (m_OfflineMode) {
        UseStandIn();
        onComplete(true);
        co_return;
    }
    const Engine::Pending<Document> fetched = FetchRemoteVersionFile();
    co_yield Wait::For(fetched);
    // StartProtect may have run during the wait. The fetched document is dropped then, as it would
    // replace the one that protect mode has put in place.
    if (ProtectMode) {  // it has begun meanwhile
        onComplete(true);
        co_return;
    }
    try {
        SetRemoteVersion(fetched.Value());
    } catch (const std::exception& error) {
        DebugUtil::LogError(error.what());
        UseStandIn();
    }
    if (!fetched.Failed()) {
        m_LastDownloadRemoteVersionTime = Engine::Time::Now();
        if (StorageCommon* const player = PlayerRecord()) player->ResVersion = m_RemoteVersionFile->Version;
    }
    onComplete(!fetched.Failed());
}

// Errors thrown here end up in the Pending, where the caller meets them through Failed() or
// Value().
Engine::Pending<VersionManager::Document> VersionManager::FetchRemoteVersionFile() {
    const std::string url = FilePathTools::AssetBundleDownloadPath() + "/" + RemoteVersionFileName();
    const Engine::HttpResult result =
        co_await Engine::HttpSend({.Method = "GET", .Url = url, .ConnectSeconds = 5, .TotalSeconds = 10});
    const int status = result.Reply.Status;
    if (result.State != Engine::HttpState::Finished) {
        throw Engine::Error("Response null. Server unreachable? Try again later. " + url);
    }
    // A finished request can still carry an error status: 404 fails here, while 200 to 299 go on
    // to parsing.
    if (status < 200 || status > 299) {
        throw Engine::Error(fmt::format("Unexpected response from server: {}, StatusCode = {}", url, status));
    }
    // In the background, since a long list takes time.
    co_return co_await Engine::PerWorld<Engine::BackgroundWork>().Start(
        [text = result.Reply.Body, url] { return VersionInfo::Parse(text, url); });
}

int VersionManager::GetVersionCode() {
    const std::string& text = AssetConfigController::Instance().VersionCode;
    const std::optional<int> code = Engine::WholeNumber<int>(text);
    if (!code)
        DebugUtil::LogWarning("version is not in proper format. err = {0}", "\"" + text + "\" is no whole number");
    return code.value_or(0);
}

std::string VersionManager::RemoteVersionFileName() {
    return "Version." + AssetConfigController::Instance().VersionCode + ".txt";
}

std::string VersionManager::GetResDesplayVersion() const {
    // Works on a copy: the document's own Version keeps its underscores, since it also names the
    // folder on the server.
    std::string version = m_RemoteVersionFile != nullptr ? m_RemoteVersionFile->Version : "v0.0.0";
    std::ranges::replace(version, '_', '.');
    return version;
}

bool VersionManager::IsVersionInfoValid() const {
    // A time of 0 or below counts as not set. With the 900 of protect mode, the result stays true
    // until the game time reaches 87300, and also before 900, where the difference is negative.
    return m_LocalVersionFile != nullptr && m_RemoteVersionFile != nullptr && m_LastDownloadRemoteVersionTime > 0 &&
           Engine::Time::Now() - m_LastDownloadRemoteVersionTime < downloadRemoteVersionCD;
}

// Without the server

void VersionManager::StartOfflineMode() {
    m_OfflineMode = true;
    Engine::StartRoutine(*this, ShouldQuiteOffline());
}

Engine::Routine VersionManager::ShouldQuiteOffline() {
    // Offline mode lasts at least ten seconds, even if there is a network right away; after that
    // the network is polled once a second.
    co_yield Wait::Seconds(10);
    while (!Network::API::APIManager::Instance().HasNetwork()) co_yield Wait::Seconds(1);
    m_OfflineMode = false;
}

void VersionManager::UseStandIn() {
    // Parsed anew instead of sharing the local document, so that entries added to one don't show
    // up in the other. SetRemoteVersion clears the mark again.
    m_RemoteVersionFile = BuiltInDocument();
    m_IsStandIn = true;
}

void VersionManager::UseBuiltInDocuments() {
    // Keeps the game from asking the server meanwhile.
    m_LastCheckAppVersionTime = m_LastDownloadRemoteVersionTime = ProtectedTime;
    m_LocalVersionFile = BuiltInDocument();
    m_IsLocalRead = true;
    UseStandIn();
}

// Without a document there is nothing to merge, so the app's own list is saved as it is.
VersionManager::Saved VersionManager::StartProtect() { return StartProtectAndMergeDownloadedVersions(nullptr); }

VersionManager::Saved VersionManager::StartProtectAndMergeDownloadedVersions(const Document& downloadedVersionFile) {
    // A copy, since this may be the local document, which is replaced now.
    const VersionInfo downloaded = downloadedVersionFile != nullptr ? downloadedVersionFile->Clone() : VersionInfo();
    UseBuiltInDocuments();
    for (const auto& [key, group] : downloaded.ResGroups) {
        // Where both have a group, only bundles unknown to the app are added. If the app lists a
        // and b and the download b and c, then c is added and b keeps the app's entry.
        VersionItemInfo* const local = m_LocalVersionFile->GetVersionItemInfo(key);
        if (local == nullptr) {
            DebugUtil::Log("StartProtectAndMergeDownloadedVersions ResGroups " + key);
            m_LocalVersionFile->Add(key, group);
            m_RemoteVersionFile->Add(key, group);
            continue;
        }
        for (const auto& [name, bundle] : group->AssetBundles) {
            if (local->Find(name) != nullptr) continue;
            DebugUtil::Log("StartProtectAndMergeDownloadedVersions AssetBundles " + name);
            local->Add(name, bundle);
            // Both documents were parsed from the same text and get the same additions, so a group
            // found in the local one exists here too.
            m_RemoteVersionFile->GetVersionItemInfo(key)->Add(name, bundle);
        }
    }
    ProtectMode = true;
    return SaveVersionFile();
}

void VersionManager::EndProtect() {
    // A negative time counts as not set, so the next check and the next LoadVersionFile ask the
    // server again. The documents themselves stay until then.
    m_LastCheckAppVersionTime = m_LastDownloadRemoteVersionTime = NoTime;
    m_OfflineMode = ProtectMode = false;
}

}  // namespace Halvexkit::Asset
