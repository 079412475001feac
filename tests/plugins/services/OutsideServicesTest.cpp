#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/codec/Base64.h"
#include "engine/device/AnalyticsSuite.h"
#include "engine/device/AttributionService.h"
#include "engine/device/Offerwall.h"
#include "engine/device/SocialLogin.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "kit/runtime/KitWorld.h"
#include "kit/runtime/events/AdEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/FirebaseState.h"
#include "plugins/ads/AdType.h"
#include "plugins/ads/AdsManager.h"
#include "plugins/ads/IronSourcePlugin.h"
#include "plugins/settings/EncryptDecrypt.h"

namespace Plexor {
namespace {

namespace Engine = Ashvane::Engine;
using Engine::AnalyticsSuite, Engine::AttributionService, Engine::Offerwall, Engine::Pending, Engine::Promise;
using testing::ElementsAre, testing::Pair;

class Network : public Engine::SocialLogin {
public:
    Pending<> Start() override {
        const Promise<> started;
        started.Set({});
        return started.Result();
    }
    bool IsStarted() override { return true; }
    Pending<Result> LogIn(std::vector<std::string> permissions, bool mayPublish) override {
        Asked = permissions;
        const Promise<Result> answer;
        answer.Set(Next);
        if (Next.Error.empty() && !Next.IsCancelled) Present = Token{"token", "7", permissions};
        return answer.Result();
    }
    void LogOut() override { Present.reset(); }
    const Token* CurrentToken() override { return Present ? &*Present : nullptr; }
    Pending<> RefreshToken() override { return Start(); }
    void LogEvent(const std::string& name, const Fields&, double value) override { Events.emplace_back(name, value); }
    Pending<Engine::SocialReply> Ask(std::string, std::string, Fields) override {
        const Promise<Engine::SocialReply> answer;
        answer.Set({"", R"({"name": "Ann", "email": 5})", Next.IsCancelled});
        return answer.Result();
    }

    std::vector<std::string> Asked;
    std::vector<std::pair<std::string, double>> Events;
    Result Next;
    std::optional<Token> Present;
};

class Attributions : public AttributionService {
public:
    bool Start(const Settings& settings) override {
        Token = settings.AppToken;
        return true;
    }
    void Track(const Occurrence& occurrence) override { Tracked.push_back(occurrence); }
    std::string Token;
    std::vector<Occurrence> Tracked;
};

class Suite : public AnalyticsSuite {
public:
    Pending<std::string> CheckDependencies() override {
        const Promise<std::string> status;
        status.Set(Status);
        return status.Result();
    }
    void LogEvent(const std::string& name, const std::string& parameter) override {
        Events.emplace_back(name, parameter);
    }
    Pending<Fetch> FetchValues(float) override {
        const Promise<Fetch> fetched;
        fetched.Set({Fetch::Outcome::Success, {}, "noon"});
        return fetched.Result();
    }
    std::string Text(const std::string& key) override { return key == "speed" ? "fast" : ""; }
    std::string Status = "Available";
    std::vector<std::pair<std::string, std::string>> Events;
};

class Offers : public Offerwall {
public:
    bool Start(const std::string& appKey) override {
        AppKey = appKey;
        return true;
    }
    bool IsAvailable() override { return Available; }
    void Show(const std::string& placement) override { Shown.push_back(placement); }
    bool Available = false;
    std::string AppKey;
    std::vector<std::string> Shown;
};

// An app that uses all outside services.
class OutsideServicesTest : public testing::Test {
protected:
    OutsideServicesTest() {
        using Engine::Files::Folder;
        Engine::Files::SetFolder(Folder::MadeResources, World.Folder() + "/made");
        const std::string settings = *EncryptDecrypt::Encrypt(
            R"({"m_Map": {"FaceBook": {}, "FireBase": {}, "Adjust": {"appToken": "t", "events": [{"key": "purchase", "value": "p1"}]},
                "IronSource": {"adsWeight": 5, "ExclusivehMaxAndroid": true, "AndroidAppKey": "the wall's key",
                               "AndroidOfferWallPlacements": [{"key": "wall"}]}}})");
        EXPECT_TRUE(
            Engine::Files::Write(Engine::Files::Path(Folder::MadeResources, "PluginsConfig.txt"), settings).Good);
        Engine::SocialLogin::Use(People);
        AttributionService::Use(Origins);
        AnalyticsSuite::Use(Numbers);
        Offerwall::Use(Wall);
    }
    SDK& Started() {
        SDK::GetInstance().Initialize(false);
        World.Frames(3);
        return SDK::GetInstance();
    }

    Network People;
    Attributions Origins;
    Suite Numbers;
    Offers Wall;
    Halvexkit::KitWorld World;
    Engine::Tracked Owner;
};

TEST_F(OutsideServicesTest, PlayersLogInAndOut) {
    SDK& services = Started();
    std::vector<int> errors;
    const auto ended =
        Engine::BindClosure(Owner, [&](const std::string& service, const UserInfo*, const SDKError& error) {
            EXPECT_EQ(service, "FaceBook");
            errors.push_back(error.err);
        });
    services.loginDispatcher.onLoginOver.Add(ended);
    People.Next.IsCancelled = true;
    services.loginService->Login({Constants::kUserPermissionBasicInfo});
    World.Frame();
    People.Next = {};
    services.loginService->Login({Constants::kUserPermissionBasicInfo});
    World.Frame();
    EXPECT_THAT(People.Asked, ElementsAre("public_profile", "email"));
    EXPECT_EQ(services.loginService->GetUserInfo()->userId, "7");
    // Succeeds at once, because the token already has this permission.
    services.loginService->Login({Constants::kUserPermissionBasicInfo});
    EXPECT_THAT(errors, ElementsAre(Constants::kErrorUserCanceled, 0, 0));
    services.loginService->Logout();
    EXPECT_FALSE(services.loginService->CheckLoggedIn());

    People.GameShown.Raise(false);
    People.GameShown.Raise(false);
    EXPECT_EQ(Engine::Time::Scale(), 0);
    People.GameShown.Raise(true);
    People.GameShown.Raise(true);
    EXPECT_EQ(Engine::Time::Scale(), 1);
}

TEST_F(OutsideServicesTest, RequestsThatNeedAPlayerLogInFirst) {
    SDK& services = Started();
    std::vector<std::pair<int, std::string>> ends;
    const auto ended = Engine::BindClosure(Owner, [&](const std::string&, const UserInfo* user, const SDKError& error) {
        ends.emplace_back(error.err, user != nullptr ? user->userName : "nobody");
    });
    services.loginDispatcher.onRefreshUserInfoOver.Add(ended);
    services.loginDispatcher.onChangePermissionOver.Add(ended);
    const auto ask = [&] {
        services.loginService->RefreshUserInfo();
        World.Frame();
        services.loginService->ChangePermission({Constants::kUserPermissionPublish});
        World.Frame();
    };
    ask();
    services.loginService->Login({Constants::kUserPermissionLoginToken});
    ask();
    EXPECT_THAT(ends, ElementsAre(Pair(Constants::kErrorNotLogin, "nobody"), Pair(Constants::kErrorNotLogin, "nobody"),
                                  Pair(0, "Ann"), Pair(0, "Ann")));
    EXPECT_THAT(People.Asked, ElementsAre("publish_actions"));
    People.Next.IsCancelled = true;
    services.loginService->RefreshUserInfo();
    World.Frame();
    EXPECT_THAT(ends.back(), Pair(Constants::kErrorUserCanceled, "Ann"));

    services.loginService->LogAdEvent(AD_Type::Banner, AD_Event_Type::Click);
    services.loginService->LogAdEvent(AD_Type::RewardVideo, AD_Event_Type::Click);
    EXPECT_THAT(People.Events, ElementsAre(Pair("AdClick", 1)));
}

TEST_F(OutsideServicesTest, PurchasesAreCountedWithTheirPrice) {
    SDK& services = Started();
    services.dataProvider->TrackEvent("unknown", 0, "{}");
    services.dataProvider->TrackEvent("purchase", 0, R"({"price": 1.5})");
    services.dataProvider->TrackEvent("purchase", 0, "no object");
    services.dataProvider->TrackEvent("purchase", 0,
                                      R"({"price": "inf", "currency": "EUR", "transactionId": "x", "isTest": false})");
    EXPECT_TRUE(Origins.Tracked.empty());
    const std::string bought = R"({"price": "1.5", "currency": "EUR", "transactionId": "x", "isTest": )";
    services.dataProvider->TrackEvent("purchase", 0, bought + "false}");
    services.dataProvider->TrackEvent("purchase", 0, bought + R"("True"})");
    ASSERT_EQ(Origins.Tracked.size(), 2);
    EXPECT_EQ(Origins.Tracked[0].Revenue, 1.5);
    EXPECT_THAT(Origins.Tracked[0].Parameters, testing::Contains(Pair("isTest", "False")));
    EXPECT_EQ(Origins.Tracked[1].Currency, "");

    Origins.SourceChanged.Raise({.TrackerName = "Invite", .ClickLabel = "friend"});
    Origins.SourceChanged.Raise({.TrackerName = "Other", .ClickLabel = "stranger"});
    EXPECT_EQ(services.adjustPlugin->GetInviteCode(), "friend");
    Origins.Logged.Raise("the service's own line");
    EXPECT_TRUE(World.Logged("the service's own line"));
    EXPECT_FALSE(World.Logged("\"t\"")) << "the app's token";
}

TEST_F(OutsideServicesTest, AnalyticsWaitForTheirService) {
    Numbers.Status = "an update is needed";
    Started().firebasePlugin->TrackEvent("early", 0, "x");
    EXPECT_TRUE(Numbers.Events.empty());
    EXPECT_FALSE(Halvexkit::FirebaseState::Instance().Initialized);
    EXPECT_TRUE(World.Logged("an update is needed"));
}

TEST_F(OutsideServicesTest, AnalyticsAreCountedOnceTheServiceIsReady) {
    Started().firebasePlugin->TrackEvent("level", 0, "7");
    EXPECT_THAT(Numbers.Events, ElementsAre(Pair("level", "7")));
    EXPECT_EQ(Engine::Settings::Int("CrashlyticsInit_FIREBASE_OPEN_COUNT_KEY"), 1);

    Halvexkit::ChangeableConfig& values = Halvexkit::ChangeableConfig::Instance();
    EXPECT_TRUE(values.HasNewRemoteData());
    values.SetHasNewRemoteData(false);
    EXPECT_FALSE(values.HasNewRemoteData());
    EXPECT_EQ(values.AddChangeableConfig("speed", "slow"), "fast");
    EXPECT_EQ(values.AddChangeableConfig("colour", "red"), "red");
}

TEST_F(OutsideServicesTest, OffersStartWithTheirKeyWhenTheSettingsNameThem) {
    SDK& services = Started();
    EXPECT_EQ(Wall.AppKey, "the wall's key");
    EXPECT_TRUE(World.Logged("the offerwall has started"));
    EXPECT_FALSE(World.Logged("the wall's key"));
    services.m_AdsManager->SpendCurrency();
    EXPECT_TRUE(World.Logged("Ironsource SpendCurrency"));
}

TEST_F(OutsideServicesTest, OffersAreWaitedForAndPaidOut) {
    IronSourcePlugin wall;
    wall.Initialize();
    std::vector<bool> opened, closed;
    const auto unit = std::make_shared<AdsUnitDefine>();
    unit->show_pre_callback = Engine::BindClosure(Owner, [&](bool opens) { opened.push_back(opens); });
    unit->show_post_callback = Engine::BindClosure(Owner, [&](bool is) { closed.push_back(is); });
    unit->m_wait_request_millisecond = 3000;
    wall.PlayAds(unit, "");
    World.Run(2);
    Wall.AvailabilityChanged.Raise(false);
    EXPECT_THAT(opened, ElementsAre());
    World.Run(2);
    EXPECT_THAT(opened, ElementsAre(false));
    Wall.Available = true;
    wall.PlayAds(unit, "");
    Wall.Closed.Raise();
    Wall.Closed.Raise();
    EXPECT_THAT(Wall.Shown, ElementsAre("wall"));
    EXPECT_THAT(opened, ElementsAre(false, true));
    EXPECT_THAT(closed, ElementsAre(true));

    std::vector<int> earned;
    Halvexkit::EventManager::Instance().Subscribe(
        Engine::BindClosure(Owner, [&](const Halvexkit::AdsOnCurrencySpend& event) { earned.push_back(event.cut); }));
    Wall.Credited.Raise(0, 25);
    Wall.Credited.Raise(25, 50);
    EXPECT_THAT(earned, ElementsAre(25));
}

}  // namespace
}  // namespace Plexor
