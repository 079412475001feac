#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/codec/Base64.h"
#include "engine/codec/Ciphers.h"
#include "engine/data/Form.h"
#include "kit/runtime/KitWorld.h"
#include "plugins/contracts/GroupServiceProvider.h"
#include "plugins/settings/EncryptDecrypt.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {
namespace {

using Ashvane::Engine::Faults, Ashvane::Engine::Fit, Ashvane::Engine::Json;
using testing::ElementsAre;
using namespace std::string_literals;

TEST(PluginsInfo, IsEncipheredUnderTheKeyOfTheDeployment) {
    const Halvexkit::KitWorld world;
    EXPECT_EQ(EncryptDecrypt::EncryptBytes("15 bytes and no").size(), 16);
    EXPECT_EQ(EncryptDecrypt::EncryptBytes("16 bytes or more").size(), 32);
    EXPECT_EQ(EncryptDecrypt::Decrypt(*EncryptDecrypt::Encrypt("text")), "text");
    EXPECT_EQ(EncryptDecrypt::Encrypt(""), std::nullopt);
    EXPECT_EQ(EncryptDecrypt::Decrypt("no cipher"), std::nullopt);
}

TEST(PluginsInfo, NamesAWrongKey) {
    using namespace Ashvane::Engine;
    const std::string other = Codec::AesEncrypt(Codec::AesMode::Ecb, "another key, 16.", {}, R"({"m_Map": {}})");
    for (const std::string& text : {"broken"s, Codec::ToBase64(other)}) {
        const Halvexkit::KitWorld world;
        Files::SetFolder(Files::Folder::MadeResources, world.Folder());
        ASSERT_TRUE(Files::Write(world.Folder() + "/PluginsConfig.txt", text).Good);
        EXPECT_THAT([] { PluginsInfoManager::Instance(); },
                    testing::ThrowsMessage<Error>(testing::HasSubstr("m_PluginsConfigKey")));
    }
}

TEST(PluginsInfo, KnowsThePluginsByTheirNames) {
    Faults faults{.OnlyWhere = true};
    const auto read = [&](const char* json) {
        return PluginsInfoManager::Read(Json::Parse(json, "test", faults), faults, Fit::Record);
    };
    const auto map = read(
        R"({"m_Map": {"MAX": {"SDKKey": "k", "AndroidRewardedPlacementsWithEcpmFloor": [{"key": "film", "value": "2"}]},
            "Nobody": {}, "FaceBook": {}}})");
    EXPECT_EQ(
        dynamic_cast<const MAXConfigInfo&>(*map.m_Map.at("MAX")).AndroidRewardedPlacementsWithEcpmFloor.front().key,
        "film");
    EXPECT_EQ(map.m_Map.at("FaceBook")->pluginName, "FaceBook");
    EXPECT_FALSE(map.m_Map.contains("Nobody"));
    EXPECT_TRUE(read(R"({"m_Map": "text"})").m_Map.empty());
    EXPECT_FALSE(faults) << faults.Text();
    read("[]");
    EXPECT_EQ(faults.Texts.size(), 1u);
    faults.Texts.clear();
    const Json named = Json::Parse(R"({"m_Map": {"FaceBook": {"pluginName": "FaceBook"}}})", "test", faults);
    PluginsInfoManager::Read(named, faults, Fit::Content);
    EXPECT_FALSE(faults) << faults.Text();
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
