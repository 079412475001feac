/*
 * Checks the bridge to the phone's native code against a recorded Phone and without one.
 * Phone.Answers holds what a native method returns, and Phone.Asked lists the calls with their
 * arguments, so the tests see both directions. Renewing data access also involves the social
 * login: its token is refreshed before and after the phone is asked, and the listener hears the
 * outcome in a later frame.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitWorld.h"
#include "Phone.h"
#include "engine/device/Machine.h"
#include "engine/device/SocialLogin.h"
#include "kit/runtime/device/HalvexNativeBridge.h"

namespace Halvexkit {

namespace {

using testing::ElementsAre;
using Value = Engine::NativeValue;

class NativeBridge : public testing::Test {
protected:
    KitWorld World;
    Engine::Tracked Owner;
    std::vector<int> Renewed;
    Engine::Listener<int> Renew = Engine::BindClosure(Owner, [this](int access) { Renewed.push_back(access); });
};

TEST_F(NativeBridge, AsksForTheAppsFactsOnce) {
    Phone phone;
    phone.Answers["getVersionName"] = std::string("1.4"), phone.Answers["getVersionCode"] = 77;
    phone.Answers["getDeviceType"] = std::string("tablet");
    EXPECT_EQ(HalvexNativeBridge::AndroidVersionCode(), 77);
    EXPECT_EQ(HalvexNativeBridge::GetVersionName(), "1.4");
    EXPECT_EQ(HalvexNativeBridge::getDeviceType(), "tablet");
    // The name and the code of the version are both fetched at the first question, whichever comes
    // first, and GetVersionName then makes no call of its own.
    EXPECT_THAT(phone.Calls(), ElementsAre("currentActivity", "getApplicationContext", "initialize", "getVersionName",
                                           "getVersionCode", "getDeviceType"));
    EXPECT_EQ(phone.Asked[2].Class, "com.halvex.HalvexNativeBridge");
    EXPECT_EQ(phone.Asked[2].Arguments[1], Value(phone.Activity));
}

TEST_F(NativeBridge, HandsArgumentsAndAnswersThrough) {
    Phone phone;
    phone.Answers["playSound"] = 5, phone.Answers["FBMessagerShare"] = true, phone.Answers["paste"] = std::string("x");
    EXPECT_EQ(HalvexNativeBridge::PlaySound("steps", true), 5);
    EXPECT_THAT(phone.Asked.back().Arguments, ElementsAre(Value(std::string("steps")), Value(true)));
    HalvexNativeBridge::StopSound(5);
    EXPECT_THAT(phone.Asked.back().Arguments, ElementsAre(Value(5)));
    EXPECT_TRUE(HalvexNativeBridge::FBMessagerShare("link", "image", "page", "title", "sub", "button"));
    EXPECT_EQ(phone.Asked.back().Arguments.size(), 6u);
    EXPECT_EQ(HalvexNativeBridge::Paste(), "x");
    // A native method that fails on an existing phone throws, whereas a missing phone gives the
    // neutral answers of the next test.
    phone.Broken = {"copy"};
    EXPECT_THROW(HalvexNativeBridge::Copy("text"), Engine::Error);
}

TEST_F(NativeBridge, WithoutAPhoneClaimsNothing) {
    EXPECT_EQ(HalvexNativeBridge::AndroidVersionName(), Engine::Facts().AppVersion);
    EXPECT_EQ(HalvexNativeBridge::AndroidVersionCode(), Engine::Facts().AppVersionCode);
    EXPECT_EQ(HalvexNativeBridge::getDeivceId(), "");
    // Neutral answers are -1 for numbers, an empty text or false, so that a caller can't take them
    // for success.
    EXPECT_EQ(HalvexNativeBridge::PlaySound("steps", false), -1);
    EXPECT_EQ(HalvexNativeBridge::GetAndroidSDKVersion(), -1);
    EXPECT_FALSE(HalvexNativeBridge::FBMessagerShare("", "", "", "", "", ""));
    EXPECT_FALSE(HalvexNativeBridge::IsInterstitialAdReady());
    EXPECT_TRUE(World.Logged("FBMessagerShare"));

    HalvexNativeBridge::ReauthorizeFacebookDataAccess(Renew);
    // Even without a phone the listener isn't called during the request, but in the next frame,
    // with 0 for no access.
    EXPECT_THAT(Renewed, ElementsAre());
    World.Frame();
    EXPECT_THAT(Renewed, ElementsAre(0));
}

class Network : public Engine::SocialLogin {
public:
    Network() { Use(*this); }
    // Keeps the promise of each refresh, so the test decides when and how it ends.
    Engine::Pending<> RefreshToken() override { return Refreshes.emplace_back().Result(); }
    std::vector<Engine::Promise<>> Refreshes;
};

TEST_F(NativeBridge, DataAccessIsKnownAfterTwoRefreshes) {
    Phone phone;
    Network network;
    for (const bool expired : {false, true}) {
        phone.Answers["isFacebookDataAccessExpired"] = expired;
        network.Refreshes.clear();
        Renewed.clear();
        HalvexNativeBridge::ReauthorizeFacebookDataAccess(Renew);
        EXPECT_EQ(phone.Asked.back().Name, "reauthorizeFacebookDataAccess");
        ASSERT_EQ(network.Refreshes.size(), 1u);
        // A refused first refresh doesn't stop the process: the second one still starts in the
        // next frame.
        network.Refreshes[0].Fail(std::make_exception_ptr(Engine::Error("refused")));
        World.Frame();
        ASSERT_EQ(network.Refreshes.size(), 2u);
        EXPECT_THAT(Renewed, ElementsAre());
        network.Refreshes[1].Set({});
        World.Frame();
        // The listener is called after the second refresh, with 1 if the phone says that access
        // hasn't expired and 0 if it has.
        EXPECT_THAT(Renewed, ElementsAre(expired ? 0 : 1));
    }
}

}  // namespace

}  // namespace Halvexkit
