// Tests which copy of a profile is kept: the device's or the server's, and those of several players and releases.
#include <gtest/gtest.h>

#include <limits>

#include "engine/app/Start.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/services/ServicesWorld.h"
#include "support/FreshFolder.h"

namespace Halvexkit {
namespace {

using Device = KitRun<Engine::NoTransport>;

constexpr std::int64_t Now = 1'600'000'000'000, Hour = 3'600'000, Year = 8760 * Hour;

StorageManager& Storage() { return StorageManager::Instance(); }

Network::API::Protocol::Profile ServerCopy(std::uint64_t version, const std::string& common) {
    Network::API::Protocol::Profile copy;
    copy.set_version(version);
    copy.set_json("{\"StorageCommon\": {" + common + "}}");
    return copy;
}
Network::API::Protocol::Profile ChangedAt(std::int64_t time, std::uint64_t version = 9) {
    return ServerCopy(version, "\"updatedAt\": " + std::to_string(time));
}

TEST(ProfileCopiesTest, TheCopyThatThePlayerHasChangedLastWins) {
    constexpr std::int64_t never = 0, inStep = Now - 3 * Hour;
    const struct {
        const char* Name;
        std::int64_t Here, There;
        bool WasInStep, ServerWins;
    } cases[] = {{"the player has changed something there last", Now - 2 * Hour, Now - Hour, true, true},
                 {"the player has changed something here last", Now - Hour, Now - 2 * Hour, true, false},
                 {"only the app has changed something, here and there", inStep, inStep, true, true},
                 {"the server was set back, and nothing is new here", inStep, Now - 9 * Hour, true, false},
                 {"the server's copy lost its content", inStep, never, true, false},
                 {"the server's time is damaged", inStep, std::numeric_limits<std::int64_t>::max(), true, false},
                 {"a new installation", Now - Hour, Now - 2 * Hour, false, true},
                 {"a new installation, and nobody has ever played", never, never, false, true},
                 {"a new installation, and the server's copy lost its content", Now - Hour, never, false, false}};
    for (const auto& [name, here, there, wasInStep, serverWins] : cases) {
        Device device;
        StorageCommon& profile = device.Start();
        if (wasInStep) Storage().ResolveProfileConfict(ChangedAt(inStep, 5), true);
        profile.NaviveVersion = "99";
        profile.ActiveData.TotalActiveDays = 7;
        if (here != never && here != inStep) {
            device.World.SetTime(here);
            profile.Name = "Ada";
        }
        device.World.SetTime(Now);
        EXPECT_EQ(Storage().ServerCopyIsNewer(ChangedAt(there)), serverWins) << name;
    }
}

TEST(ProfileCopiesTest, AChangeIsLaterThanTheCopyThatItWasMadeInWhateverTheClockSays) {
    Device device;
    device.World.SetTime(Now);
    StorageCommon& profile = device.Start();
    Storage().ResolveProfileConfict(ChangedAt(Now + Year), true);
    profile.Name = "Ada";
    EXPECT_FALSE(Storage().ServerCopyIsNewer(ChangedAt(Now + Year)));
}

// The player's other devices have the rejected copy, too.
TEST(ProfileCopiesTest, AChoiceAgainstTheLaterCopyIsLaterThanBoth) {
    for (const bool useServer : {true, false}) {
        Device device;
        StorageCommon& profile = device.Start();
        Storage().ResolveProfileConfict(ChangedAt(Now - 9 * Hour, 5), true);
        device.World.SetTime(Now);
        profile.Name = "Ada";
        const std::int64_t there = useServer ? Now - Hour : Now + Hour;
        Storage().ResolveProfileConfict(ChangedAt(there), useServer);
        EXPECT_EQ(profile.Name.Get(), useServer ? "" : "Ada");
        EXPECT_GT(profile.UpdatedAt, std::uint64_t(std::max(Now, there)));
    }
}

TEST(ProfileCopiesTest, ACopyFromAnotherAccountDoesntChangeWhoIsLoggedIn) {
    Device device;
    StorageCommon& profile = device.Start();
    profile.PlayerId = 5;
    profile.DeviceId = "phone";
    Storage().ResolveProfileConfict(ServerCopy(9, R"("playerId": 77, "deviceId": "tablet", "name": "Ada")"), true);
    EXPECT_EQ(profile.Name.Get(), "Ada");
    EXPECT_EQ(profile.PlayerId, 5u);
    EXPECT_EQ(profile.DeviceId.Get(), "phone");
}

TEST(ProfileCopiesTest, ACopyFromAnotherDeviceDoesntChangeWhereMessagesGo) {
    Device device;
    StorageCommon& profile = device.Start();
    profile.FirebaseInstanceId = "this device";
    Storage().ResolveProfileConfict(
        ServerCopy(9, R"("firebaseInstanceId": "tablet", "adjustId": "tablet", "marketing": {"campaign": "spring"})"),
        true);
    EXPECT_EQ(profile.FirebaseInstanceId.Get(), "this device");
    EXPECT_EQ(profile.AdjustId.Get(), "") << "will be asked for";
    EXPECT_EQ(profile.Marketing.Campaign.Get(), "spring") << "brought the player, not the device";
    EXPECT_GT(Storage().LocalVersion(), Storage().RemoteVersionACK()) << "the server is told";
}

TEST(ProfileCopiesTest, WhoHearsOfAReplacedProfileSeesItsVersion) {
    Device device;
    device.Start();
    std::uint64_t seen = 0;
    EventManager::Instance().Subscribe<ProfileReplacedEvent>(
        Engine::BindClosure(device, [&](const ProfileReplacedEvent&) { seen = Storage().RemoteVersionACK(); }));
    Storage().ResolveProfileConfict(ChangedAt(Now, 9), true);
    EXPECT_EQ(seen, 9u);
}

TEST(ProfileCopiesTest, AClearedProfileWinsOverTheServersCopy) {
    Device device;
    StorageCommon& profile = device.Start();
    profile.PlayerId = 5;
    profile.DeviceId = "phone";
    Storage().ResolveProfileConfict(ChangedAt(Now, 5), true);
    profile.Name = "Ada";
    const std::int64_t before = std::int64_t(profile.UpdatedAt.Get());
    Storage().ClearAll();
    EXPECT_EQ(profile.Name.Get(), "");
    EXPECT_EQ(profile.PlayerId, 5u) << "is still logged in";
    EXPECT_EQ(Storage().LocalVersion(), 0u);
    EXPECT_EQ(Storage().RemoteVersionACK(), 0u);
    EXPECT_EQ(Storage().RemoteVersionSYN(), 0u);
    EXPECT_FALSE(Storage().ServerCopyIsNewer(ChangedAt(before)));
}

// Only the newest line with the profile's data is damaged, so an older one is read beside the newest versions.
TEST(ProfileCopiesTest, AnOlderProfileThanTheAcknowledgedOneIsReplacedByTheServers) {
    const Engine::FreshFolder folder;
    {
        Device device("", folder.Path());
        StorageCommon& profile = device.Start();
        for (const char* const name : {"Ada", "Grace"}) {
            profile.Name = name;
            Storage().SaveToLocal();
            Storage().SetRemoteVersionACK(Storage().LocalVersion(), profile.UpdatedAt);
        }
    }
    std::string lines = Engine::Files::Read(folder / "settings").value();
    lines[lines.rfind("StorageData") + 20] = '\x01';
    ASSERT_TRUE(Engine::Files::Write(folder / "settings", lines).Good);
    Device device("", folder.Path());
    EXPECT_EQ(device.Start().Name.Get(), "Ada");
    EXPECT_EQ(Storage().RemoteVersionACK(), 0u);
    EXPECT_TRUE(Storage().ServerCopyIsNewer(ChangedAt(Now - Year)));
}

TEST(ProfileCopiesTest, WhatANewerVersionOfTheAppHasStoredIsKeptAsItCame) {
    const Engine::FreshFolder folder;
    const char* const news[] = {R"("guild":{"name":"Lions","rank":null})", R"("banner":"red")",
                                R"("StorageShop":{"bought":["sword",2]})"};
    const auto countNews = [&] {
        const std::string json = Storage().ToJson();
        return std::ranges::count_if(news, [&](const char* part) { return json.find(part) != json.npos; });
    };
    {
        Device device("", folder.Path());
        device.Start();
        Network::API::Protocol::Profile copy;
        copy.set_version(9);
        copy.set_json(R"({"StorageShop":{"bought":["sword",2]},"StorageCommon":{"NAME":"Ada",)"
                      R"("guild":{"name":"Lions","rank":null},"marketing":{"banner":"red"}}})");
        Storage().ResolveProfileConfict(copy, true);
    }
    Device device("", folder.Path());
    StorageCommon& profile = device.Start();
    EXPECT_EQ(countNews(), 3);
    profile.Name = "Grace";
    Storage().FromJson(Storage().ToJson());
    EXPECT_EQ(profile.Name.Get(), "Grace");
    Storage().ResolveProfileConfict(ServerCopy(10, ""), true);
    EXPECT_EQ(countNews(), 0);
}

// An empty profile with a time would win over a copy that has lost it.
TEST(ProfileCopiesTest, ANewPlayersProfileWasNeverChanged) {
    Device device;
    StorageCommon& profile = device.Start();
    profile.PlayerId = 1;
    profile.Name = "Ada";
    Storage().BeginForAnotherPlayer(2);
    EXPECT_EQ(profile.UpdatedAt, 0u);
}

TEST(ProfileCopiesTest, WhatANewerVersionHasStoredOfOnePlayerIsntGivenToTheNext) {
    Device device;
    device.Start().PlayerId = 1;
    Storage().FromJson(R"({"StorageShop": {"bought": "sword"}, "StorageCommon": {"guild": "Lions"}})");
    for (const auto& [player, isThere] : {std::pair(2, false), std::pair(1, true)}) {
        Storage().BeginForAnotherPlayer(std::uint64_t(player));
        for (const char* const news : {"sword", "Lions"}) {
            EXPECT_EQ(Storage().ToJson().find(news) != std::string::npos, isThere) << news << player;
        }
    }
}

// A release with a wrong key is played for a while, before the next one corrects it.
TEST(ProfileCopiesTest, AProfileOutlivesAReleaseThatCantReadIt) {
    const Engine::FreshFolder folder;
    const auto start = [&](const std::string& settings, auto play) {
        Device device("", folder.Path());
        device.Deploy(settings);
        play(device.Start());
        Storage().SaveToLocal();
    };
    start("{}", [](StorageCommon& profile) {
        profile.Name = "Ada";
        Storage().SetRemoteVersionACK(3);
        Storage().SetLocalVersion(8);
    });
    for (const char* name : {"", "Grace"}) {
        start(R"({"m_RijndaelKey": "a2tra2tra2tra2tra2tra2tra2tra2tra2tra2tra2s="})", [&](StorageCommon& profile) {
            EXPECT_EQ(profile.Name.Get(), name);
            profile.Name = "Grace";
        });
    }
    for (const char* name : {"Ada", "Ada Lovelace"}) {
        start("{}", [&](StorageCommon& profile) {
            EXPECT_EQ(profile.Name.Get(), name);
            EXPECT_EQ(Storage().RemoteVersionACK(), 3u) << "the changes since then are uploaded";
            EXPECT_GE(Storage().LocalVersion(), 8u);
            profile.Name = "Ada Lovelace";
        });
    }
}

TEST(ProfileCopiesTest, AChangeRightBeforeTheEndIsSaved) {
    const Engine::FreshFolder folder;
    {
        Device device("", folder.Path());
        device.Start();
        device.World.Run(5);
        Storage().SaveToLocal();
        PlayerRecord()->Name = "Ada";
        Engine::EndWorld();
    }
    Device device("", folder.Path());
    EXPECT_EQ(device.Start().Name.Get(), "Ada");
}

// The app may be killed between any two writes. The settings are a file of lines, one for each write.
class KilledAppTest : public testing::Test {
protected:
    // Does `change` to the stored profile of player 1, Ada, and calls `check` after a start with each number of its
    // writes.
    template <class F, class G> void KillDuring(F change, G check) {
        std::string before, after;
        {
            Device device("", m_Folder.Path());
            StorageCommon& profile = device.Start();
            profile.PlayerId = 1;
            profile.Name = "Ada";
            Storage().SetRemoteVersionACK(5);
            Storage().SetLocalVersion(7);
            Storage().SaveToLocal();
            before = Settings();
            change();
            after = Settings();
        }
        ASSERT_TRUE(after.starts_with(before));
        int kills = 0;
        for (std::size_t end = before.size(); end != after.npos; end = after.find('\n', end + 1), ++kills) {
            const Engine::FreshFolder folder;
            ASSERT_TRUE(Engine::Files::Write(folder / "settings", after.substr(0, end)).Good);
            Device device("", folder.Path());
            check(device.Start());
        }
        EXPECT_GT(kills, 4);
    }
    std::string Settings() const { return Engine::Files::Read(m_Folder / "settings").value(); }

    const Engine::FreshFolder m_Folder;
};

TEST_F(KilledAppTest, NoPlayerGetsTheProfileOrTheVersionsOfAnother) {
    const auto isAda = [](const StorageCommon& profile) {
        return profile.PlayerId == 1 && profile.Name.Get() == "Ada" && Storage().RemoteVersionACK() == 5 &&
               Storage().LocalVersion() == 7;
    };
    const auto begin = [] {
        Storage().BeginForAnotherPlayer(2);
        PlayerRecord()->Name = "Grace";
        Storage().BeginForAnotherPlayer(1);
        Storage().BeginForAnotherPlayer(2);
    };
    KillDuring(begin, [&](StorageCommon& profile) {
        if (profile.PlayerId == 2) {
            EXPECT_TRUE(profile.Name.Get().empty() || profile.Name.Get() == "Grace");
            EXPECT_EQ(Storage().RemoteVersionACK(), 0u);
            Storage().BeginForAnotherPlayer(1);
        }
        EXPECT_TRUE(isAda(profile)) << Storage().ToJson();
    });
}

TEST_F(KilledAppTest, AnOldProfileNeverPassesForTheSuccessorOfTheServers) {
    KillDuring([] { Storage().ResolveProfileConfict(ServerCopy(9, R"("name": "Grace")"), true); },
               [](const StorageCommon& profile) {
                   EXPECT_EQ(profile.PlayerId, 1u);
                   if (Storage().RemoteVersionACK() == 9) EXPECT_EQ(profile.Name.Get(), "Grace");
               });
}

}  // namespace
}  // namespace Halvexkit
