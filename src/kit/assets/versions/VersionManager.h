#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/loop/Routine.h"
#include "kit/assets/versions/VersionInfo.h"
#include "kit/runtime/Manager.h"
#include "kit/runtime/events/UpdateEvents.h"

namespace Halvexkit::Asset {

// Knows which bundles this device holds and which the server offers, and so what is to be downloaded. It also brings
// the download folder into order when the app is new, and asks whether the app is too old.
//
// "Version.txt" in the download folder says what the device holds. Where it or the server's document can't be had or
// read, the app's own one takes its place.
class VersionManager : public Manager<VersionManager> {
public:
    using Document = std::shared_ptr<VersionInfo>;
    using Files = std::vector<std::string>;
    using Digests = Engine::OrderedMap<std::string, std::string>;  // by bundle
    using Saved = Engine::Pending<>;  // the local document is on the disk, or that has failed

    static constexpr const char* versionFileName = "Version.txt";
    static constexpr float checkAppVersionCD = 86400, downloadRemoteVersionCD = 86400;  // seconds of the game's clock

    bool ProtectMode = false;  // only what came with the app counts

    const Document& GetLocalVersion() const { return m_LocalVersionFile; }
    const Document& GetRemoteVersion() const { return m_RemoteVersionFile; }  // none until it was loaded
    void SetRemoteVersion(Document document) { m_RemoteVersionFile = std::move(document); }
    float GetLastDownloadRemoteVersionTime() const { return m_LastDownloadRemoteVersionTime; }
    static int GetVersionCode();                 // 0 when the settings hold no number
    static std::string RemoteVersionFileName();  // "Version.1.txt"
    std::string GetResRootVersion() const { return m_RemoteVersionFile->Version; }
    std::string GetResDesplayVersion() const;  // "v1.0.0"
    bool IsVersionInfoValid() const;           // the server's is less than a day old

    // False: the server's couldn't be had.
    void LoadVersionFile(Engine::Listener<bool> onComplete);
    Engine::Routine LoadLocalVersionFile(Engine::Listener<> onComplete);
    Engine::Routine LoadRemoteVersionFile(Engine::Listener<bool> onComplete);
    static Engine::Pending<Document> FetchRemoteVersionFile();  // the failure says what is wrong with the server
    static Document LoadVersionFileInDownloadPath();            // none: there is none, or it can't be read
    [[nodiscard]] Saved SaveVersionFile();
    static void CreateFile(const std::string& path, std::string_view filename, std::string_view info);  // or throws

    bool OfflineMode() const { return m_OfflineMode; }
    void StartOfflineMode();  // until there is a network
    [[nodiscard]] Saved StartProtect();
    [[nodiscard]] Saved StartProtectAndMergeDownloadedVersions(
        const Document& downloadedVersionFile);  // with what only that one has
    void EndProtect();

    // What is missing here or has changed: of a group that is updated as a whole all of that, else the one bundle.
    Files GetUpdateFiles(const std::string& groupName, const std::string& assetbundleName = {}) const;
    Digests GetUpdateFilesDict(const std::string& groupName, const std::string& assetbundleName = {}) const;
    Files GetFilesInGroup(const std::string& groupName);
    [[nodiscard]] Saved RefreshRemoteToLocal(Files files);  // they were downloaded
    [[nodiscard]] Saved RefreshRemoteToLocal(std::string groupName, std::string assetbundleName = {});
    VersionItemInfo* GetGroupVersion(const std::string& groupName) const;
    AssetBundleInfo GetAssetBundleInfo(const std::string& assetBundleName) const;  // empty: the device doesn't know it
    std::string GetRemoteAssetBundleUrl(const std::string& abName) const;          // empty: the server doesn't

    // A new app over an old one: downloaded bundles that are still good stay, and those that come with it are unpacked.
    static bool IsFirstInstall();
    static bool IsNeedCopyFilesToDownloadPath();
    static void SaveInitialVersionFileToDownloadPath();
    static bool IsNeedPatchVersionAfterOverLayInstall();
    Engine::Routine PatchVersionAfterOverLayInstall();
    Engine::Routine CheckInInitialPacketExport(bool forceExport);

    // At most once a day the server says how old an app may be. The callback comes once: with the answer, or after as
    // many seconds as the last answer allowed, then with the last one.
    void CheckAppVersion(Engine::Listener<AppUpdateResult> callback, float nextWaitTimeWhenForce = 0);
    static bool IsAppInReview() { return false; }
    int GetIOSVersionCodeOnline() const { return m_VersionCodeOnline; }

    static Document BuiltInDocument();  // a new copy; empty when the app brings none

protected:
    void InitImmediately() override { m_LocalVersionFile = BuiltInDocument(); }

private:
    struct AppCheck;
    struct SaveOrder {
        std::mutex Lock;  // of the file
        int Newest = 0;   // the number of the save that it comes from
    };

    Engine::Routine LoadBoth(Engine::Listener<bool> onComplete);
    Engine::Routine ShouldQuiteOffline();
    void UseBuiltInDocuments();
    Files Outdated(const std::string& groupName, const std::string& assetbundleName, bool trims) const;
    Files OutdatedInGroup(const std::string& groupName, const VersionItemInfo& local, bool trims) const;
    static std::string LocalCopy();   // its path
    static Document ReadLocalCopy();  // any thread; none: there is none, or it can't be read
    Engine::Routine KeepWhatIsCurrent(Document old, Document builtIn);
    Engine::Routine AnswerAfter(float seconds, std::shared_ptr<AppCheck> check);
    void OnAppVersionReply(const std::string& configuration, AppCheck& check, float nextWaitTimeWhenForce);

    Document m_LocalVersionFile, m_RemoteVersionFile;
    const std::shared_ptr<SaveOrder> m_SaveOrder = std::make_shared<SaveOrder>();
    int m_Saves = 0;
    Saved m_LastSave;
    float m_LastCheckAppVersionTime = -1, m_LastDownloadRemoteVersionTime = -1;  // game's clock; none unless above 0
    AppUpdateResult m_VersionStatus = AppUpdateResult::Newest;
    int m_VersionCodeOnline = -1;
    bool m_OfflineMode = false;
};

}  // namespace Halvexkit::Asset
