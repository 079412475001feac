// Tests the whole delivery: from the bundles that the build packs, through tools/server, into the download folder.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets/DataAssets.h"
#include "engine/files/Settings.h"
#include "engine/scene/Layers.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/DeliveryKinds.h"
#include "kit/assets/check/AssetCheck.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/services/GameServer.h"
#include "kit/services/ServicesWorld.h"
#include "support/FreshFolder.h"

namespace Halvexkit::Asset {
namespace {

namespace fs = std::filesystem;
using Engine::Files::Folder;
using testing::EndsWith, testing::HasSubstr, testing::Not;

void Replace(const std::string& file, std::string_view old, const std::string& text) {
    std::string bytes = Engine::Files::Read(file).value();
    ASSERT_NE(bytes.find(old), std::string::npos) << old;
    while (bytes.find(old) != std::string::npos) bytes.replace(bytes.find(old), old.size(), text);
    EXPECT_TRUE(Engine::Files::Write(file, bytes).Good);
}

class DeliveryRoadTest : public testing::Test {
protected:
    DeliveryRoadTest() {
        for (const std::string name : {"delivery/server", "delivery/streaming", "resources"}) {
            fs::copy(ASHVANE_BUILT_CONTENT "/" + name, Disk / fs::path(name).filename(), fs::copy_options::recursive);
        }
        // Address of the shared library.
        Replace(Disk / "server/android/Version.1.txt", "http://127.0.0.1:8642", Server.Url);
        Start();
    }
    ~DeliveryRoadTest() override { Engine::HttpTransport::Use(m_Nothing); }

    // Starts the app on this device, with the assets of its installation.
    void Start() {
        World = nullptr;
        World = std::make_unique<KitWorld>(R"({"Res_Server_URL_Beta": ")" + Server.Url + R"(/res/"})");
        Engine::HttpTransport::Use(m_Network);
        fs::copy(ASHVANE_CONTENT "/resources/Settings/AssetConfigController.json", World->Folder() + "/Settings");
        Engine::Files::SetFolder(Folder::Persistent, Disk / "device");
        Engine::Files::SetFolder(Folder::Streaming, Disk / "streaming");
        Engine::Files::SetFolder(Folder::MadeResources, Disk / "resources");
        Engine::SetLayers({"Default", "UI"});
        Ashvane::AddDeliveryKinds();
    }
    std::string Check() {
        AssetCheck::CheckStart();
        std::string text;
        for (int frame = 0; frame < 3000 && text.find("!!!") == std::string::npos; frame++) {
            World->Frame();
            if (const auto* const check = Engine::FindFirst<AssetCheck>()) text = check->text->Content;
        }
        EXPECT_THAT(text, EndsWith("</color>\n")) << testing::PrintToString(World->Lines());
        return text;
    }

    Engine::FreshFolder Disk;
    GameServer Server{Disk / "players.json", Disk / "server"};
    std::unique_ptr<KitWorld> World;

private:
    Engine::NoTransport m_Nothing;
    WaitingTransport m_Network;
};

TEST_F(DeliveryRoadTest, AFaultyServerStillDeliversAndANewerAppKeepsSoundBundles) {
    const std::string path = "fault?request=android/v1_0_0/";
    for (const char* const fault :
         {"spriteatlas/hd.ab&do=cut&times=2", "spriteatlas/sd.ab&do=slow=0.2", "chain/flame.ab&do=cut",
          "chain/flame.ab&do=no-range", "ui/words.ab&do=status=416", "season/spring.ab&do=status=503&times=3"}) {
        Server.Order(path + fault);
    }
    EXPECT_THAT(Check(), EndsWith("<color=#00FF00FF>success!!!</color>\n"));

    VersionManager& versions = VersionManager::Instance();
    const auto document = versions.GetRemoteVersion();
    std::vector<std::string> all;
    for (const auto& [key, group] : document->ResGroups) {
        for (const std::string& name : document->GetAssetBundlesByKey(key)) all.push_back(name);
    }
    const auto saved = versions.RefreshRemoteToLocal(all);
    World->Frame();
    EXPECT_FALSE(saved.Failed());
    EXPECT_EQ(ResourcesManager::Instance().LoadResource<Engine::TextAsset>("Season/Spring/News")->Name, "News");

    const std::string builtIn = Disk / "resources/versionfile/Version.txt";
    Replace(builtIn, std::string(document->UniqueID), "a newer build");
    Replace(builtIn, std::string(document->Find("season/spring.ab")->HashString), "other news");
    Start();
    ASSERT_TRUE(VersionManager::IsNeedPatchVersionAfterOverLayInstall());
    const auto ended =
        Engine::StartRoutine(VersionManager::Instance(), VersionManager::Instance().PatchVersionAfterOverLayInstall());
    for (int frame = 0; frame < 1000 && ended.Running(); frame++) World->Frame();
    EXPECT_FALSE(FilePathTools::IsFileExists("season/spring.ab"));
    EXPECT_TRUE(FilePathTools::IsFileExists("season/summer.ab"));
    EXPECT_EQ(Engine::Settings::Text("InInitialPacketExported"), "a newer build");
}

TEST_F(DeliveryRoadTest, AMissingFileIsNamedAndTheCheckEnds) {
    fs::remove(Disk / "server/android/v1_0_0/chain/flame.ab");
    const std::string text = Check();
    EXPECT_THAT(text, HasSubstr("<color=#880000FF>can not download : " + Server.Url +
                                "/res/android/v1_0_0/chain/flame.ab</color>"));
    EXPECT_THAT(text, EndsWith("<color=#880000FF>fail!!!</color>\n"));
}

}  // namespace
}  // namespace Halvexkit::Asset
