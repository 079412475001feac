#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kit/runtime/KitWorld.h"
#include "plugins/contracts/GroupServiceProvider.h"
#include "plugins/settings/EncryptDecrypt.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {
namespace {

using testing::ElementsAre;

TEST(PluginsInfo, IsReadOnceFromTheBuiltInText) {
    const Halvexkit::KitWorld world;
    EXPECT_EQ(EncryptDecrypt::EncryptBytes("15 bytes and no").size(), 16);
    EXPECT_EQ(EncryptDecrypt::EncryptBytes("16 bytes or more").size(), 32);
    EXPECT_EQ(EncryptDecrypt::Decrypt(*EncryptDecrypt::Encrypt("text")), "text");
    EXPECT_EQ(EncryptDecrypt::Encrypt(""), std::nullopt);
    EXPECT_EQ(EncryptDecrypt::Decrypt("no cipher"), std::nullopt);

    const auto put = [](const std::string& text) {
        const std::string file =
            Ashvane::Engine::Files::Path(Ashvane::Engine::Files::Folder::MadeResources, "PluginsConfig.txt");
        ASSERT_TRUE(Ashvane::Engine::Files::Write(file, text).Good);
    };
    Ashvane::Engine::Files::SetFolder(Ashvane::Engine::Files::Folder::MadeResources, world.Folder() + "/made");
    put("broken");
    EXPECT_ANY_THROW(PluginsInfoManager::Instance());
}

TEST(PluginsInfo, KnowsThePluginsByTheirNames) {
    std::vector<std::string> unknown;
    const auto map = PluginsInfoManager::Read(
        R"({"m_Map": {"MAX": {"SDKKey": "k", "AndroidRewardedPlacementsWithEcpmFloor": [{"key": "film", "value": "2"}]},
            "Nobody": {}, "FaceBook": {}}})",
        &unknown);
    EXPECT_EQ(dynamic_cast<const MAXConfigInfo&>(*map.at("MAX")).AndroidRewardedPlacementsWithEcpmFloor.front().key,
              "film");
    EXPECT_EQ(map.at("FaceBook")->pluginName, "FaceBook");
    EXPECT_THAT(unknown, ElementsAre("Nobody"));
    EXPECT_TRUE(PluginsInfoManager::Read(R"({"m_Map": "text"})").empty());
    EXPECT_ANY_THROW(PluginsInfoManager::Read("[]"));
    try {
        PluginsInfoManager::Read(R"({"m_Map": {"MAX": {"SDKKey": ["secret"]}}})");
        ADD_FAILURE() << "a key is a text";
    } catch (const std::exception& error) {
        EXPECT_EQ(std::string(error.what()).find("secret"), std::string::npos);
    }
}

class Log : public ILogProvider {
public:
    void SendLog(const std::string& path) override { Paths.push_back(path); }
    void SendErrorReport(const PARAMErrorReport&) override {}
    void DisposePlugin(const std::string&) override { Paths.emplace_back("disposed"); }
    std::vector<std::string> Paths;
};

TEST(Groups, SpeakToAllTheirMembersOnce) {
    Log first, second;
    GroupLogProvider group;
    group.AddService(&first);
    group.AddService(&second);
    group.AddService(&first);
    group.SendLog("a");
    group.DisposePlugin("any");
    group.SendLog("b");
    EXPECT_THAT(first.Paths, ElementsAre("a", "disposed"));
    EXPECT_EQ(first.Paths, second.Paths);
}

}  // namespace
}  // namespace Plexor
