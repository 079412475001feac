#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/Settings.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "support/FreshFolder.h"

namespace Halvexkit::Asset {
namespace {

using testing::ElementsAre, testing::IsEmpty;

TEST(VersionDocuments, AreWrittenWholeAndReadWithCare) {
    EXPECT_EQ(VersionInfo().Text(),
              R"({"Version":null,"ResGroups":{},"UniqueID":null,"EngineVersion":null,"ResPublicLibraryCommits":[]})");
    const auto read = VersionInfo::Parse(
        R"({"New": 1, "ResGroups": {"B": {"AssetBundles": {"x.ab": {"State": 1}}}, "A": {"AssetBundles": {"x.ab": {"FromOutside": true}}}}})",
        "test");
    EXPECT_EQ(read->Find("x.ab")->State, AssetState::ExistInDownLoad);
    EXPECT_FALSE(read->GetAssetBundleFromOutside("x.ab")) << "the first group answers";
    EXPECT_NE(read->Text().find(R"("State":1)"), std::string::npos);
    for (const char* const broken :
         {"", "[]", "{", R"({"ResGroups": 5})", R"({"ResGroups": {"A": {"AssetBundles": [1]}}})"}) {
        EXPECT_ANY_THROW(VersionInfo::Parse(broken, "test")) << broken;
    }
    // Missing and empty members are left out without an error.
    for (const char* const thin :
         {R"({"ResGroups": null})", R"({"ResGroups": {"A": null}})", R"({"ResGroups": {"A": {"AssetBundles": null}}})",
          R"({"ResGroups": {"A": {"AssetBundles": {"x.ab": null}}}, "ResPublicLibraryCommits": [null]})",
          R"({"ResGroups": {"A": {"AssetBundles": {"x.ab": {"DependenciesBundleNames": [null], "Md5": null}}}}})"}) {
        const auto document = VersionInfo::Parse(thin, "test");
        EXPECT_FALSE(document->GetAssetBundleFromOutside("x.ab")) << thin;
        EXPECT_EQ(VersionInfo::Parse(document->Text(), "again")->Text(), document->Text()) << thin;
    }
}

TEST(VersionDocuments, AnEntryCanBeCopiedWithinItsGroup) {
    VersionItemInfo group;
    const std::string hash = "too long to be stored inside the text itself";
    group.Add("a.ab", {.HashString = hash});
    group.Refresh("b.ab", *group.Find("a.ab"));
    group.Add("c.ab", *group.Find("b.ab"));
    EXPECT_EQ(group.Find("b.ab")->HashString, hash);
    EXPECT_EQ(group.Find("c.ab")->HashString, hash);
}

class VersionsTest : public testing::Test {
protected:
    VersionsTest() { Load(); }
    bool Load() {
        int answer = -1;
        Versions().EndProtect();
        Versions().LoadVersionFile(Engine::BindClosure(*Device, [&](bool isThere) { answer = isThere; }));
        EXPECT_TRUE(Device->RunUntil([&] { return answer != -1; }));
        return answer == 1;
    }
    static VersionManager& Versions() { return VersionManager::Instance(); }
    void Install() { Run(Versions().PatchVersionAfterOverLayInstall()); }
    void Run(Engine::Routine routine) {
        const auto ended = Engine::StartRoutine(Versions(), std::move(routine));
        EXPECT_TRUE(Device->RunUntil([&] { return !ended.Running(); }));
    }
    void Restart(const std::string& build, const DeliveryWorld::Bundles& bundles) {
        Device = nullptr;
        Device = std::make_unique<DeliveryWorld>(Disk.Path(), build, bundles);
    }
    void Fetch(const std::string& bundle) {
        int answers = 0;
        const auto digests = Versions().GetUpdateFilesDict("Base", bundle);
        for (const auto& [name, digest] : digests) {
            DownloadManager::Instance().DownloadInSeconds(
                name, digest, Engine::BindClosure(*Device, [&](const DownloadInfo&) { ++answers; }));
        }
        EXPECT_TRUE(Device->RunUntil([&] { return answers == int(digests.size()); }));
        const auto saved = Versions().RefreshRemoteToLocal(Versions().GetUpdateFiles("Base", bundle));
        EXPECT_TRUE(Device->RunUntil([&] { return saved.Done(); }));
    }

    Engine::FreshFolder Disk;
    std::unique_ptr<DeliveryWorld> Device = std::make_unique<DeliveryWorld>(Disk.Path());
};

TEST_F(VersionsTest, WithoutASoundDocumentOfTheServerTheAppsOwnCounts) {
    EXPECT_FALSE(Load());
    EXPECT_EQ(Versions().GetRemoteVersion()->UniqueID, "app1");
    Device->Files["Version.1.txt"] = "<html>Please log in</html>";
    EXPECT_FALSE(Load());
    EXPECT_EQ(Versions().GetRemoteVersion()->UniqueID, "app1");
    Device->Publish({});
    EXPECT_TRUE(Load());
    EXPECT_EQ(Versions().GetRemoteVersion()->UniqueID, "server");
}

TEST_F(VersionsTest, ThePlayersProfileNamesTheVersionOfTheServersAssets) {
    std::vector<std::unique_ptr<StorageBase>> records;
    records.push_back(std::make_unique<StorageCommon>());
    StorageManager::Instance().Init(std::move(records));
    EXPECT_FALSE(Load());
    EXPECT_EQ(PlayerRecord()->ResVersion.Get(), "") << "there was no answer";
    Device->Publish({});
    EXPECT_TRUE(Load());
    EXPECT_EQ(PlayerRecord()->ResVersion.Get(), "v1");
}

TEST_F(VersionsTest, MissingAndOutdatedBundlesAreListed) {
    Device->Publish({{"ui/main.ab", "new"}, {"fx/fire.ab", "fire"}});
    Load();
    EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), ElementsAre("fx/fire.ab"));
    EXPECT_THAT(Versions().GetUpdateFiles("Base", "unknown.ab"), IsEmpty());
    EXPECT_THAT(Versions().GetUpdateFiles("Nobody's", "fx/fire.ab"), IsEmpty());
    Fetch("fx/fire.ab");
    EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), IsEmpty());
    EXPECT_EQ(VersionManager::LoadVersionFileInDownloadPath()->GetAssetBundleHash("Base", "fx/fire.ab"),
              "hash of fire");
    const auto saved = Versions().RefreshRemoteToLocal("Base", "ui/main.ab");
    EXPECT_TRUE(Device->RunUntil([&] { return saved.Done(); }));
    EXPECT_EQ(VersionManager::LoadVersionFileInDownloadPath()->GetAssetBundleHash("Base", "ui/main.ab"), "hash of new");

    Versions().GetLocalVersion()->GetVersionItemInfo("Base")->UpdateWholeGroup = true;
    EXPECT_THAT(Versions().GetUpdateFiles("Base"), ElementsAre("ui/main.ab"));
}

TEST_F(VersionsTest, ProtectModeUsesTheAppsDocumentAndAddsDownloadedBundles) {
    const auto downloaded =
        std::make_shared<VersionInfo>(DeliveryWorld::Document("x", {{"ui/main.ab", "other"}, {"fx/fire.ab", "fire"}}));
    downloaded->Add("Season", std::make_shared<VersionItemInfo>());
    Device->Publish({{"ui/main.ab", "new"}});
    Engine::Detach(Versions().StartProtectAndMergeDownloadedVersions(downloaded));
    EXPECT_TRUE(Versions().IsVersionInfoValid());
    for (const auto& document : {Versions().GetLocalVersion(), Versions().GetRemoteVersion()}) {
        EXPECT_EQ(document->GetAssetBundleHash("Base", "ui/main.ab"), "hash of old");
        EXPECT_EQ(document->GetAssetBundleHash("Base", "fx/fire.ab"), "hash of fire");
        EXPECT_EQ(document->GetVersionItemInfo("Season"), downloaded->GetVersionItemInfo("Season"));
    }
    EXPECT_TRUE(Load()) << "afterwards the server counts again";
    EXPECT_EQ(Versions().GetRemoteVersion()->GetAssetBundleHash("Base", "ui/main.ab"), "hash of new");

    Versions().StartOfflineMode();
    Device->Files.clear();
    int answers = 0;
    const auto count = Engine::BindClosure(*Device, [&](bool isThere) { answers += isThere; });
    const auto ended = Engine::StartRoutine(Versions(), Versions().LoadRemoteVersionFile(count));
    EXPECT_FALSE(ended.Running());
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Versions().GetRemoteVersion()->UniqueID, "app1");
    Device->World.Run(11, 0.1f);
    EXPECT_FALSE(Versions().OfflineMode()) << "there is a network";
}

TEST_F(VersionsTest, ProtectModeKeepsWhatThisDeviceHasAndIgnoresALateAnswerOfTheServer) {
    Device->Publish({{"fx/fire.ab", "fire"}});
    Load();
    Fetch("fx/fire.ab");
    Device->Server.Hold = true;
    Device->Server.Sent.clear();
    int answers = 0;
    Versions().EndProtect();
    Versions().LoadVersionFile(Engine::BindClosure(*Device, [&](bool isThere) { answers += isThere; }));
    EXPECT_TRUE(Device->RunUntil([&] { return !Device->Server.Sent.empty(); }));
    Engine::Detach(Versions().StartProtectAndMergeDownloadedVersions(Versions().GetLocalVersion()));
    Device->Server.Release();
    EXPECT_TRUE(Device->RunUntil([&] { return answers == 1; }));
    EXPECT_EQ(Versions().GetRemoteVersion()->UniqueID, "app1");
    EXPECT_EQ(Versions().GetLocalVersion()->GetAssetBundleHash("Base", "fx/fire.ab"), "hash of fire");
}

TEST_F(VersionsTest, WhileTheServerIsSilentNewerBundlesStay) {
    Install();
    const DeliveryWorld::Bundles newer{{"ui/main.ab", "new"}, {"fx/fire.ab", "fire"}};
    Device->Publish(newer);
    Load();
    for (const auto& [name, bytes] : newer) Fetch(name);
    for (const bool isWhole : {false, true}) {
        Device->Files.clear();
        EXPECT_FALSE(Load());
        Versions().GetLocalVersion()->GetVersionItemInfo("Base")->UpdateWholeGroup = isWhole;
        EXPECT_THAT(Versions().GetUpdateFiles("Base", "ui/main.ab"), IsEmpty());
        const auto saved = Versions().RefreshRemoteToLocal("Base", "ui/main.ab");
        EXPECT_TRUE(Device->RunUntil([&] { return saved.Done(); }));
        Device->Publish(newer);
        EXPECT_TRUE(Load());
        for (const auto& [name, bytes] : newer) EXPECT_THAT(Versions().GetUpdateFiles("Base", name), IsEmpty());
    }
    Device->Files.clear();
    Load();
    std::filesystem::remove(FilePathTools::GetBundleLoadPath("ui/main.ab"));
    EXPECT_THAT(Versions().GetUpdateFiles("Base"), ElementsAre("ui/main.ab"));
}

TEST_F(VersionsTest, TheServersDocumentIsComparedWithThatOfTheDevice) {
    const DeliveryWorld::Bundles bundles{{"fx/fire.ab", "fire"}};
    Device->Publish(bundles);
    Load();
    Fetch("fx/fire.ab");
    Restart("app1", {{"ui/main.ab", "old"}});
    Device->Publish(bundles);
    Run(Versions().LoadRemoteVersionFile({}));
    EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), IsEmpty());
}

TEST_F(VersionsTest, TheNewestDocumentIsTheOneThatStays) {
    std::vector<VersionManager::Saved> saves;
    for (const char* const version : {"first", "second", "third"}) {
        Versions().GetLocalVersion()->Version = version;
        saves.push_back(Versions().SaveVersionFile());
    }
    Load();
    EXPECT_EQ(Versions().GetLocalVersion()->Version, "third");
    for (const auto& saved : saves) EXPECT_TRUE(saved.Done() && !saved.Failed());

    const std::string folder = FilePathTools::persistentDataPath_Platform();
    std::filesystem::remove_all(folder);
    EXPECT_TRUE(Engine::Files::Write(folder, "no folder").Good);
    const auto refused = Versions().SaveVersionFile();
    EXPECT_TRUE(Device->RunUntil([&] { return refused.Done(); }));
    EXPECT_TRUE(refused.Failed());
}

TEST_F(VersionsTest, ANewerAppKeepsCurrentBundles) {
    Install();
    EXPECT_EQ(Device->Downloaded("ui/main.ab"), "old");
    EXPECT_EQ(Engine::Settings::Text("InInitialPacketExported"), "app1");
    Device->Publish({{"fx/fire.ab", "fire"}, {"fx/ice.ab", "ice"}});
    Load();
    Fetch("fx/fire.ab");
    Fetch("fx/ice.ab");

    Restart("app2", {{"ui/main.ab", "new"}, {"fx/fire.ab", "fire"}, {"fx/ice.ab", "snow"}});
    EXPECT_TRUE(VersionManager::IsNeedPatchVersionAfterOverLayInstall());
    Install();
    EXPECT_EQ(Device->Downloaded("ui/main.ab"), "new");
    EXPECT_EQ(Device->Downloaded("fx/fire.ab"), "fire");
    EXPECT_EQ(Device->Downloaded("fx/ice.ab"), std::nullopt);
    const auto local = VersionManager::LoadVersionFileInDownloadPath();
    EXPECT_EQ(local->Find("fx/fire.ab")->State, AssetState::ExistInDownLoad);
    EXPECT_EQ(local->Find("fx/ice.ab")->State, AssetState::NotExist);
    EXPECT_FALSE(VersionManager::IsNeedPatchVersionAfterOverLayInstall());
}

TEST_F(VersionsTest, BundlesThatCouldntBeUnpackedAreUnpackedAtTheNextStart) {
    std::filesystem::remove_all(FilePathTools::streamingAssetsPath_Platform());
    Install();
    EXPECT_FALSE(Engine::Settings::Has("InInitialPacketExported"));
    for (const char* const present : {"old", "new"}) {
        Restart("app1", {{"ui/main.ab", "old"}});
        Run(Versions().CheckInInitialPacketExport(false));
        EXPECT_EQ(Device->Downloaded("ui/main.ab"), present) << "an update is newer than what comes with the app";
        Engine::Settings::Delete("InInitialPacketExported");
        Device->Publish({{"ui/main.ab", "new"}});
        Load();
        Fetch("ui/main.ab");
    }
}

// This happens after the testers' check, and when the app was closed while it emptied the folder.
TEST_F(VersionsTest, WithoutASoundDocumentFilesAreKnownByTheirDigests) {
    const DeliveryWorld::Bundles bundles{{"ui/main.ab", "old"}, {"fx/fire.ab", "fire"}, {"fx/ice.ab", "ice"}};
    const std::string document = FilePathTools::persistentDataPath_Platform() + "/Version.txt";
    for (const bool isInstalled : {false, true}) {
        for (const bool isDamaged : {false, true}) {
            Restart("app1", bundles);
            DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/fx/fire.ab", "fire");
            DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/fx/ice.ab", "snow");
            std::filesystem::remove(document);
            if (isDamaged) EXPECT_TRUE(Engine::Files::Write(document, "{").Good);
            if (isInstalled) Install();
            Device->Publish(bundles);
            Load();
            EXPECT_EQ(Device->Downloaded("fx/fire.ab"), "fire");
            EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), IsEmpty());
            EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/ice.ab"), ElementsAre("fx/ice.ab"));
        }
    }
}

TEST_F(VersionsTest, TheDocumentNotesTheVersionThatWasDownloaded) {
    Device->Publish({{"fx/fire.ab", "first"}});
    Load();
    Fetch("fx/fire.ab");
    Device->Publish({{"fx/fire.ab", "second"}});
    Load();
    const auto saved = Versions().RefreshRemoteToLocal(std::vector<std::string>{"fx/fire.ab"});
    EXPECT_TRUE(Device->RunUntil([&] { return saved.Done(); }));
    EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), ElementsAre("fx/fire.ab"));
}

TEST_F(VersionsTest, ABundleThatChangesOnTheServerWhileItsGroupIsUpdatedIsNotNotedAsTheNewOne) {
    Install();
    Device->Publish({{"ui/main.ab", "new"}});
    Load();
    Versions().GetLocalVersion()->GetVersionItemInfo("Base")->UpdateWholeGroup = true;
    const auto saved = Versions().RefreshRemoteToLocal("Base");
    EXPECT_TRUE(Device->RunUntil([&] { return saved.Done(); }));
    EXPECT_THAT(Versions().GetUpdateFiles("Base"), ElementsAre("ui/main.ab"));
}

TEST_F(VersionsTest, ADownloadThatWasNotNotedBeforeTheEndIsNotTakenForTheOldFile) {
    const DeliveryWorld::Bundles bundles{{"fx/fire.ab", "first"}};
    Device->Publish(bundles);
    Load();
    Fetch("fx/fire.ab");
    DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/fx/fire.ab", "second");
    for (int start = 0; start < 2; start++) {
        Restart("app1", {{"ui/main.ab", "old"}});
        Device->Publish(bundles);  // the server goes back from the second version
        Load();
        EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), ElementsAre("fx/fire.ab"));
    }
}

TEST_F(VersionsTest, AnEntrySavedWhileTheDocumentIsReadIsntLost) {
    Device->Publish({{"fx/fire.ab", "fire"}});
    Load();
    DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/fx/fire.ab", "fire");
    const auto read = Engine::StartRoutine(Versions(), Versions().LoadLocalVersionFile({}));
    const auto saved = Versions().RefreshRemoteToLocal(std::vector<std::string>{"fx/fire.ab"});
    EXPECT_TRUE(Device->RunUntil([&] { return !read.Running() && saved.Done(); }));
    EXPECT_THAT(Versions().GetUpdateFiles("Base", "fx/fire.ab"), IsEmpty());
}

}  // namespace
}  // namespace Halvexkit::Asset
