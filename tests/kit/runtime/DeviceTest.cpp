/*
 * Checks what the kit learns from the device and what it asks of it: system facts, the device id,
 * notifications, the back button, the advertising id and haptics. TestMachine stands in for the
 * hardware and Phone for the Android side, recording each call with its arguments. Both are made
 * after the KitWorld and so end before it. Where something arrives or is noticed only in a frame,
 * the test has to run one before it looks.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitWorld.h"
#include "Phone.h"
#include "engine/device/Machine.h"
#include "engine/input/InputState.h"
#include "kit/runtime/device/Device.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HapticsAndroid.h"
#include "kit/runtime/device/HapticsManager.h"
#include "kit/runtime/device/SystemInfomation.h"

namespace Halvexkit {

namespace {

using testing::ElementsAre;
using Value = Engine::NativeValue;

class TestMachine : public Engine::Machine {
public:
    // The facts are filled in before Use makes this machine the current one. Tests that need
    // another system pass its text, and API-29 is the default that the haptics tests build on.
    explicit TestMachine(std::string system = "Android 10 / API-29 (build)") {
        Facts.System = std::move(system), Facts.UniqueId = "own id", Facts.ProductName = "P", Facts.AppVersion = "1.2";
        Use(*this);
    }
    Engine::DeviceFacts ReadFacts() override { return Facts; }
    Engine::Network ReadReachability() override { return Engine::Network::Carrier; }
    // The result stays open until a test calls Set or Fail on the promise, so the time of the
    // answer is in the test's hands.
    Engine::Pending<std::string> ReadAdvertisingId() override { return AdvertisingId.Result(); }
    void Vibrate() override { Vibrations++; }

    Engine::DeviceFacts Facts;
    Engine::Promise<std::string> AdvertisingId;
    int Vibrations = 0;
};

TEST(DeviceFacts, TheSystemsTextNamesItsVersion) {
    const auto expect = [](const std::string& system, int main, int secondary) {
        // A new world and machine for each text, so that no version found earlier can be taken for
        // the next one.
        const KitWorld world;
        const TestMachine machine(system);
        EXPECT_EQ(DeviceHelper::MainOSVersion(), main) << system;
        EXPECT_EQ(DeviceHelper::SecondaryOSVersion(), secondary) << system;
    };
    // On Android the main version is the API level and not the release: 30, not 11. Without an API
    // part it is 0, even though the text has a number.
    expect("Android OS 11 / API-30 (RP1A)", 30, 0);
    expect("Android OS 11", 0, 0);
    expect("iOS 14.2", 14, 2);
    expect("Linux 6.1.0-18-amd64 x86_64", 6, 1);
    expect("Plan", 0, 0);
}

TEST(DeviceFacts, DescribeTheClientToTheServer) {
    const KitWorld world;
    const TestMachine machine;
    EXPECT_EQ(DeviceHelper::GetUserAgent(), "P/Google/1.2");
    // The same number as PLATFORM_GOOGLE has in the protocol.
    EXPECT_EQ(int(DeviceHelper::GetPlatform()), 3);
    EXPECT_EQ(DeviceHelper::CurrentTimeMillis(), 1'600'000'000'000u);

    using Status = DeviceHelper::NetworkStatus;
    // As long as no reachability has been set, the machine is asked, and it answers Carrier.
    // Afterwards the value that was set last counts.
    EXPECT_EQ(DeviceHelper::GetNetworkStatus(), Status::Cellular) << "nobody has looked yet";
    DeviceHelper::SetReachability(Engine::Network::None);
    EXPECT_EQ(DeviceHelper::GetNetworkStatus(), Status::NoNetwork);
    DeviceHelper::SetReachability(Engine::Network::Local);
    EXPECT_EQ(DeviceHelper::GetNetworkStatus(), Status::Wifi);
    // A value outside the enumeration has to end as Unknown and not as one of the real networks.
    DeviceHelper::SetReachability(Engine::Network(7));
    EXPECT_EQ(DeviceHelper::GetNetworkStatus(), Status::Unknown);

    Engine::InputState& screen = Engine::PerWorld<Engine::InputState>();
    // The limit is a ratio of 1.5, which still counts as wide: 1500 to 1000 does, and one pixel
    // more in width doesn't.
    screen.Width = 1500, screen.Height = 1000;
    EXPECT_TRUE(DeviceHelper::IsWideScreenDevice());
    screen.Width = 1501;
    EXPECT_FALSE(DeviceHelper::IsWideScreenDevice());
}

class KeptProfile : public IDeviceIdKeeper, public Engine::Tracked {
public:
    // No value means that there is no profile yet, and an empty text means a profile without an
    // id. Only in the second case may the helper write one.
    std::optional<std::string> Id;
    std::optional<std::string> DeviceId() const override { return Id; }
    void SetDeviceId(const std::string& id) override { Id = id; }
};

TEST(DeviceId, StaysWithTheProfile) {
    const KitWorld world;
    const TestMachine machine;
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "own id");
    KeptProfile profile;
    DeviceHelper::UseKeeper(&profile);
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "own id");
    EXPECT_EQ(profile.Id, std::nullopt) << "there is no profile yet";
    profile.Id = "";
    // The id of the machine is returned and also stored, so that the profile keeps it. From then
    // on the stored id wins, even over that of another device.
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "own id");
    EXPECT_EQ(profile.Id, "own id");
    profile.Id = "from an older device";
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "from an older device");
}

TEST(Notifications, GoThroughTheAppsActivity) {
    const KitWorld world;
    DeviceHelper::CancelNotification(1);  // without a phone nothing happens
    Phone phone;
    DeviceHelper::ScheduleLocalNotification(7, "Title", "Text", 90);
    EXPECT_EQ(phone.Asked.back().Object, phone.Activity.get());
    // All arguments go over as texts, the numbers too, so their order and form have to fit the
    // method on the other side.
    EXPECT_THAT(phone.Asked.back().Arguments, ElementsAre(Value(std::string("7")), Value(std::string("Title")),
                                                          Value(std::string("Text")), Value(std::string("90"))));
    // A call that fails on the phone is logged and doesn't throw into the game.
    phone.Broken = {"CancelNotification"};
    DeviceHelper::CancelNotification(7);
    EXPECT_TRUE(world.Logged("fails over there"));
}

TEST(BackButton, IsHeardOnceForEachPress) {
    KitWorld world;
    std::string heard;
    const Engine::Tracked owner;
    // The closure is kept because the same one is needed to remove it later.
    const auto first = Engine::BindClosure(owner, [&] { heard += '1'; });
    Device::Instance().AddBackButtonCallback(first);
    Device::Instance().AddBackButtonCallback(Engine::BindClosure(owner, [&] { heard += '2'; }));
    world.Press(Engine::Key::Back);
    // The key stays down for three frames but may be heard only once. The button has to be lifted
    // for a frame before a press counts as new.
    world.Frames(3);
    EXPECT_EQ(heard, "12");
    world.Lift(Engine::Key::Back);
    world.Frame();
    Device::Instance().RemoveBackButtonCallback(first);
    world.Press(Engine::Key::Back);
    world.Frame();
    EXPECT_EQ(heard, "122");
}

TEST(AdvertisingId, IsStoredWhenTheDeviceReportsIt) {
    for (const bool known : {true, false}) {
        KitWorld world;
        TestMachine machine;
        SystemInfomation::RequestADID();
        if (known) {
            machine.AdvertisingId.Set("ad-51015");
        } else {
            machine.AdvertisingId.Fail(std::make_exception_ptr(Engine::Error("forbidden")));
        }
        // The answer is there already, but it is only taken over in the next frame. A refusal
        // leaves the id empty, and in neither case does the log show it.
        EXPECT_EQ(SystemInfomation::GetADID(), "");
        world.Frame();
        EXPECT_EQ(SystemInfomation::GetADID(), known ? "ad-51015" : "");
        EXPECT_FALSE(world.Logged("51015"));
    }
}

class HapticsTest : public testing::Test {
protected:
    HapticsTest() { Telephone.Answers["getSystemService"] = Vibrator; }

    // Needs at least one recorded call, and the reference holds only until the next one is
    // recorded.
    const std::vector<Value>& Last() const { return Telephone.Asked.back().Arguments; }

    KitWorld World;
    Phone Telephone;
    const std::shared_ptr<Engine::NativeObject> Vibrator = std::make_shared<Engine::NativeObject>();
};

TEST_F(HapticsTest, NewPhonesPlayWaveforms) {
    const TestMachine machine;
    const auto effect = std::make_shared<Engine::NativeObject>();
    Telephone.Answers["createWaveform"] = effect;
    HapticsManager::Haptics(HapticTypes::Heavy);
    EXPECT_FALSE(HapticsManager::Avaiable());
    EXPECT_THAT(Telephone.Asked, testing::IsEmpty()) << "it isn't switched on";

    HapticsManager::Init();
    // The second Init must not ask the phone again, which the list of calls below shows.
    HapticsManager::Init();
    EXPECT_TRUE(HapticsManager::Avaiable());
    HapticsManager::Haptics(HapticTypes::Heavy);
    EXPECT_THAT(Telephone.Calls(), ElementsAre("currentActivity", "getSystemService", "createWaveform", "vibrate"));
    // Wait 0 ms, then shake for 80 ms at 255, the greatest strength. The -1 means that the pattern
    // isn't repeated.
    EXPECT_THAT(Telephone.Asked[2].Arguments,
                ElementsAre(Value(std::vector<std::int64_t>{0, 80}), Value(std::vector<int>{0, 255}), Value(-1)));
    EXPECT_THAT(Last(), ElementsAre(Value(effect)));

    // An unknown type falls back to a plain pulse of 200 ms, while None doesn't reach the phone at
    // all.
    HapticsManager::Haptics(HapticTypes(9));
    EXPECT_THAT(Last(), ElementsAre(Value(std::int64_t(200))));
    const std::size_t before = Telephone.Asked.size();
    HapticsManager::Haptics(HapticTypes::None);
    HapticsManager::Release();
    HapticsManager::Vibrate(50);
    EXPECT_EQ(Telephone.Asked.size(), before);
}

TEST_F(HapticsTest, OldPhonesPlayPulses) {
    // VibrationEffect came with API 26, so below it the same pattern goes straight to vibrate,
    // without strengths.
    const TestMachine machine("Android 7.1 / API-25");
    HapticsManager::Init();
    HapticsManager::Haptics(HapticTypes::Heavy);
    EXPECT_THAT(Last(), ElementsAre(Value(std::vector<std::int64_t>{0, 80}), Value(-1)));
}

TEST_F(HapticsTest, WithoutAVibratorNothingHappens) {
    const TestMachine machine;
    // Takes back the answer that the fixture set up. After the failed Init, the later calls must
    // neither throw nor reach the phone.
    Telephone.Answers.erase("getSystemService");
    HapticsManager::Init();
    EXPECT_FALSE(HapticsManager::Avaiable());
    EXPECT_TRUE(World.Logged("cannot init haptics:"));
    const std::size_t before = Telephone.Asked.size();
    HapticsManager::Haptics(HapticTypes::Light);
    HapticsManager::Vibrate(50);
    EXPECT_EQ(Telephone.Asked.size(), before);
}

TEST(Haptics, TheBaseShakesAsTheDeviceDoes) {
    const KitWorld world;
    const TestMachine machine;
    HapticsBase haptics;
    EXPECT_TRUE(haptics.Init());
    // The result tells whether the call changed anything, so a repeated Init or Release gives
    // false.
    EXPECT_FALSE(haptics.Init());
    // The machine's Vibrate takes no duration, so the 50 has no effect beyond the one shake.
    haptics.Vibrate(50);
    EXPECT_EQ(machine.Vibrations, 1);
    EXPECT_TRUE(haptics.Release());
    EXPECT_FALSE(haptics.Release());
}

}  // namespace

}  // namespace Halvexkit
