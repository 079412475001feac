#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/codec/Base64.h"
#include "engine/device/AnalyticsSuite.h"
#include "engine/device/AttributionService.h"
#include "engine/files/Settings.h"
#include "engine/net/RecordingTransport.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/KitWorld.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/LinkEvents.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/settings/EncryptDecrypt.h"

namespace Plexor {
namespace {

namespace Engine = Ashvane::Engine;
using Engine::Files::Folder;
using testing::ElementsAre;

class ServicesStartTest : public testing::Test {
protected:
    ServicesStartTest() { Engine::Files::SetFolder(Folder::MadeResources, World.Folder() + "/made"); }

    static void Put(const std::string& resource, const std::string& text) {
        ASSERT_TRUE(Engine::Files::Write(Engine::Files::Path(Folder::MadeResources, resource), text).Good);
    }
    SDK& StartWith(const std::string& plugins) {
        Put("PluginsConfig.txt", *EncryptDecrypt::Encrypt(R"({"m_Map": )" + plugins + "}"));
        SDK::GetInstance().Initialize(false);
        World.Frames(3);
        return SDK::GetInstance();
    }

    Engine::RecordingTransport Servers;  // for tests that use the network
    Halvexkit::KitWorld World;
    Engine::Tracked Owner;
};

TEST_F(ServicesStartTest, ServicesThatTheSettingsDontNameDontStart) {
    const SDK& services = StartWith("{}");
    EXPECT_FALSE(services.loginService || services.adjustPlugin || services.dataProvider || services.firebasePlugin);
    EXPECT_NE(services.m_AdsManager, nullptr);
    EXPECT_NE(services.logService, nullptr);
    StartWith(R"({"Adjust": {}})");
    EXPECT_FALSE(services.adjustPlugin) << "they start once";
}

TEST_F(ServicesStartTest, SettingsThatCantBeReadStartNone) {
    Put("PluginsConfig.txt", "broken");
    SDK::GetInstance().Initialize(false);
    EXPECT_TRUE(World.Logged("exceptions :"));
    EXPECT_EQ(SDK::GetInstance().m_AdsManager, nullptr);
}

class FailingAttribution : public Engine::AttributionService {
public:
    bool Start(const Settings&) override { throw Engine::Error("no such app"); }
};

TEST_F(ServicesStartTest, AServiceThatFailsToStartDoesntStopTheOthers) {
    FailingAttribution attribution;
    Engine::AttributionService::Use(attribution);
    const SDK& services = StartWith(R"({"Adjust": {"appToken": "t"}, "FaceBook": {}})");
    EXPECT_TRUE(World.Logged("Adjust初始化失败 原因："));
    EXPECT_TRUE(services.adjustPlugin);
    EXPECT_FALSE(services.dataProvider);
    EXPECT_TRUE(services.loginService);
    EXPECT_NE(services.m_AdsManager, nullptr);
}

class Messenger : public Engine::AnalyticsSuite {
public:
    Engine::Pending<std::string> CheckDependencies() override {
        const Engine::Promise<std::string> status;
        status.Set("Available");
        return status.Result();
    }
    void ListenForMessages() override { Listens = true; }
    bool Listens = false;
};

TEST_F(ServicesStartTest, MessagesComeOnceTheAppWasOpenedOftenEnough) {
    const std::string settings = R"({"_configs": [{"_initRunMax": 9, "_platform": "Other"},
                                                  {"_initRunMax": 3, "_platform": "Android"}]})";
    const char* const openings = "CrashlyticsInit_FIREBASE_OPEN_COUNT_KEY";
    Put("Settings/FirebaseMessageSettings.json", settings);
    Messenger messenger;
    Engine::AnalyticsSuite::Use(messenger);
    Engine::Settings::SetInt(openings, 3);
    StartWith(R"({"FireBase": {}})");
    EXPECT_TRUE(messenger.Listens);
    EXPECT_EQ(Engine::Settings::Int(openings), 4);

    std::string token;
    Halvexkit::EventManager::Instance().Subscribe(Engine::BindClosure(
        Owner, [&](const Halvexkit::FirebaseInstanceIdReceived& event) { token = event.FirebaseInstanceId; }));
    messenger.TokenReceived.Raise("the token");
    EXPECT_EQ(token, "the token");
    EXPECT_FALSE(World.Logged("the token"));
}

TEST_F(ServicesStartTest, MessagesWaitForTheirOpening) {
    Put("Settings/FirebaseMessageSettings.json", R"({"_configs": [{"_initRunMax": 3, "_platform": "Android"}]})");
    Messenger messenger;
    Engine::AnalyticsSuite::Use(messenger);
    Engine::Settings::SetInt("CrashlyticsInit_FIREBASE_OPEN_COUNT_KEY", 2);
    StartWith(R"({"FireBase": {}})");
    EXPECT_FALSE(messenger.Listens);
}

TEST_F(ServicesStartTest, LinksThatOpenTheAppAreReported) {
    StartWith("{}");
    std::vector<std::string> routes;
    Halvexkit::EventManager::Instance().Subscribe(
        Engine::BindClosure(Owner, [&](const Halvexkit::DeepLinkEvent& event) { routes.push_back(event.route); }));
    Engine::DeepLinks::Current().Activated.Raise("game://open", "");
    Engine::DeepLinks::Current().Activated.Raise("game://open?route=shop&title=x", "route=shop&title=x");
    EXPECT_THAT(routes, ElementsAre("shop"));
    EXPECT_EQ(Engine::Settings::Text("DeepLinkRawQueryString"), "route=shop&title=x");
}

TEST_F(ServicesStartTest, OnlyExceptionsOfTheLogAreReported) {
    using Halvexkit::BIManager;
    using namespace Halvexkit::Network::API::Protocol;
    Engine::HttpTransport::Use(Servers);
    SDK::LogMessageReceived("a mistake", "first", Engine::LogLevel::Error);
    SDK::LogMessageReceived("no coffee", "first\n\nthird", Engine::LogLevel::Exception);
    BIManager::Instance().LocalBackupImmediately();
    const std::string stored = *Engine::Codec::FromBase64(Engine::Settings::Text("local_bi"));
    const auto events = Parse<CSendEvents>(stored);
    ASSERT_EQ(events->bi_events_size(), 1);
    const auto reported = Parse<BiEventCommon>(events->bi_events(0).payload());
    EXPECT_EQ(reported->error_event().errmsg(), "no coffee");
    EXPECT_THAT(reported->error_event().stacks(), ElementsAre("first", "", "third"));
}

TEST_F(ServicesStartTest, PlayersAreReadFromTexts) {
    EXPECT_FALSE(UserInfo::Decode({}, 0));
    const std::vector<std::string> texts{"-", "7", "Ann", "token", "a@b", "2", "2,x,4"};
    const UserInfo user = UserInfo::Decode(texts, 1).value();
    EXPECT_EQ(user.userId + user.userName + user.userToken + user.email, "7Anntokena@b");
    EXPECT_EQ(user.status, Constants::kLoginStatusUserLogin);
    EXPECT_THAT(user.userPermissions, ElementsAre(2, 4));
    EXPECT_TRUE(World.Logged("x is not a valid permission number"));
    EXPECT_EQ(UserInfo::Decode(texts, 99)->userId, "");
    EXPECT_ANY_THROW(UserInfo::Decode(texts, 2)) << "the status is no number";
}

}  // namespace
}  // namespace Plexor
