#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/data/Form.h"
#include "kit/runtime/KitWorld.h"
#include "plugins/contracts/GroupServiceProvider.h"
#include "plugins/settings/EncryptDecrypt.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {
namespace {

using Ashvane::Engine::Faults, Ashvane::Engine::Fit, Ashvane::Engine::Json;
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
    Faults faults{.OnlyWhere = true};
    const auto read = [&](const char* json) {
        return PluginsInfoManager::Read(Json::Parse(json, "test", faults), faults, Fit::Record);
    };
    const auto map = read(
        R"({"m_Map": {"MAX": {"SDKKey": "k", "AndroidRewardedPlacementsWithEcpmFloor": [{"key": "film", "value": "2"}]},
            "Nobody": {}, "FaceBook": {}}})");
    EXPECT_EQ(dynamic_cast<const MAXConfigInfo&>(*map.at("MAX")).AndroidRewardedPlacementsWithEcpmFloor.front().key,
              "film");
    EXPECT_EQ(map.at("FaceBook")->pluginName, "FaceBook");
    EXPECT_FALSE(map.contains("Nobody"));
    EXPECT_TRUE(read(R"({"m_Map": "text"})").empty());
    EXPECT_FALSE(faults) << faults.Text();
    read("[]");
    EXPECT_EQ(faults.Texts.size(), 1u);
    faults.Texts.clear();
    read(R"({"m_Map": {"MAX": {"SDKKey": ["secret"]}}})");
    EXPECT_THAT(faults.Texts, ElementsAre("test: /m_Map/MAX/SDKKey: there is a mistake"));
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
