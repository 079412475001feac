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

// Compares the bundles of this device with those of the server to find out which to download. It also updates the
// download folder after an installation or update of the app, and asks the server whether the app is too old.
//
// "Version.txt" in the download folder lists the bundles of this device. When it or the server's document can't be
// read, the app's own document is used instead. In place of the server's it only says which bundles are missing: those
// of this device may be newer.
class VersionManager : public Manager<VersionManager> {
public:
    using Document = std::shared_ptr<VersionInfo>;
    using Files = std::vector<std::string>;
    using Digests = Engine::OrderedMap<std::string, std::string>;  // by name of the bundle
    using Saved = Engine::Pending<>;  // done when the local document was written to the disk, or writing has failed

    static constexpr const char* versionFileName = "Version.txt";
    static constexpr float checkAppVersionCD = 86400, downloadRemoteVersionCD = 86400;  // seconds of game time

    bool ProtectMode = false;  // uses only the app's own document

    const Document& GetLocalVersion() const { return m_LocalVersionFile; }
    const Document& GetRemoteVersion() const { return m_RemoteVersionFile; }  // nullptr until it was loaded
    void SetRemoteVersion(Document document) { m_RemoteVersionFile = std::move(document), m_IsStandIn = false; }
    float GetLastDownloadRemoteVersionTime() const { return m_LastDownloadRemoteVersionTime; }
    static int GetVersionCode();                 // 0 when the settings have no valid number
    static std::string RemoteVersionFileName();  // "Version.1.txt"
    std::string GetResRootVersion() const { return m_RemoteVersionFile->Version; }
    std::string GetResDesplayVersion() const;  // "v1.0.0"
    bool IsVersionInfoValid() const;  // true when both documents are loaded and the server's is less than a day old

    // Loads both documents. The listener gets false when the server's couldn't be loaded.
    void LoadVersionFile(Engine::Listener<bool> onComplete);
    Engine::Routine LoadLocalVersionFile(Engine::Listener<> onComplete);
    // Also loads the local document when that wasn't done yet.
    Engine::Routine LoadRemoteVersionFile(Engine::Listener<bool> onComplete);
    static Engine::Pending<Document> FetchRemoteVersionFile();  // fails with the reason when it can't be loaded
    static Document LoadVersionFileInDownloadPath();            // nullptr when it is missing or can't be read
    [[nodiscard]] Saved SaveVersionFile();
    // Throws on an error.
    static void CreateFile(const std::string& path, std::string_view filename, std::string_view info);

    bool OfflineMode() const { return m_OfflineMode; }
    void StartOfflineMode();  // uses the app's own document in place of the server's until there is a network
    [[nodiscard]] Saved StartProtect();
    // Adds the bundles that only this document has.
    [[nodiscard]] Saved StartProtectAndMergeDownloadedVersions(const Document& downloadedVersionFile);
    void EndProtect();

    // The missing or outdated bundles: of the whole group when it is updated together, otherwise only the given bundle.
    Files GetUpdateFiles(const std::string& groupName, const std::string& assetbundleName = {}) const;
    Digests GetUpdateFilesDict(const std::string& groupName, const std::string& assetbundleName = {}) const;
    Files GetFilesInGroup(const std::string& groupName);  // loads the app's own document when there is no local one yet
    // Call after downloading these files: copies their entries to the local document and saves it.
    [[nodiscard]] Saved RefreshRemoteToLocal(Files files);
    [[nodiscard]] Saved RefreshRemoteToLocal(std::string groupName, std::string assetbundleName = {});
    VersionItemInfo* GetGroupVersion(const std::string& groupName) const;
    // An empty entry when the local document doesn't know it.
    AssetBundleInfo GetAssetBundleInfo(const std::string& assetBundleName) const;
    std::string GetRemoteAssetBundleUrl(const std::string& abName) const;  // "" when the server doesn't have it

    // After an update of the app: keeps downloaded bundles that are still current, and copies the bundles that ship
    // with the app.
    static bool IsFirstInstall();
    static bool IsNeedCopyFilesToDownloadPath();
    static void SaveInitialVersionFileToDownloadPath();
    static bool IsNeedPatchVersionAfterOverLayInstall();
    Engine::Routine PatchVersionAfterOverLayInstall();
    Engine::Routine CheckInInitialPacketExport(bool forceExport);

    // Asks the server, at most once a day, which versions of the app are still supported. The callback is called once:
    // with the new answer or, after a time-out, with the last known one. The time-out is 0 unless the previous check
    // found that an update is required; then it is the `nextWaitTimeWhenForce` of that check, in seconds.
    void CheckAppVersion(Engine::Listener<AppUpdateResult> callback, float nextWaitTimeWhenForce = 0);
    static bool IsAppInReview() { return false; }
    int GetIOSVersionCodeOnline() const { return m_VersionCodeOnline; }

    static Document BuiltInDocument();  // a new copy; empty when the app has none

protected:
    void InitImmediately() override { m_LocalVersionFile = BuiltInDocument(); }

private:
    struct AppCheck;
    struct SaveOrder {
        std::mutex Lock;  // guards the file
        int Newest = 0;   // number of the last save that was written
    };

    Engine::Routine LoadBoth(Engine::Listener<bool> onComplete);
    Engine::Routine ShouldQuiteOffline();
    void UseBuiltInDocuments();
    void UseStandIn();
    bool IsSameVersion(const AssetBundleInfo& present, const std::string& offeredHash, bool trims) const;
    AssetBundleInfo Noted(const std::string& name, const AssetBundleInfo& offered, const VersionItemInfo& local) const;
    Files Outdated(const std::string& groupName, const std::string& assetbundleName, bool trims) const;
    Files OutdatedInGroup(const std::string& groupName, const VersionItemInfo& local, bool trims) const;
    static std::string LocalCopy();   // path of the local document
    static Document ReadLocalCopy();  // any thread may call; nullptr when it is missing or can't be read
    Engine::Routine KeepWhatIsCurrent(Document old, Document builtIn);
    Engine::Routine AnswerAfter(float seconds, std::shared_ptr<AppCheck> check);
    void OnAppVersionReply(const std::string& configuration, AppCheck& check, float nextWaitTimeWhenForce);

    Document m_LocalVersionFile, m_RemoteVersionFile;
    bool m_IsLocalRead = false;  // false: the local document is still the app's own
    bool m_IsStandIn = false;    // the app's own document is used in place of the server's
    const std::shared_ptr<SaveOrder> m_SaveOrder = std::make_shared<SaveOrder>();
    int m_Saves = 0;
    Saved m_LastSave;
    float m_LastCheckAppVersionTime = -1, m_LastDownloadRemoteVersionTime = -1;  // game time; not set unless above 0
    AppUpdateResult m_VersionStatus = AppUpdateResult::Newest;
    int m_VersionCodeOnline = -1;
    bool m_OfflineMode = false;
};

}  // namespace Halvexkit::Asset
