#include <gtest/gtest.h>

#include <limits>

#include "engine/files/Settings.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/services/ServerAnswers.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"

namespace Halvexkit {
namespace {

class ProfileTest : public testing::Test {
protected:
    // The number of changes that `change` counts.
    template <class F> std::uint64_t Counts(F change) {
        const std::uint64_t before = Storage().LocalVersion();
        change();
        return Storage().LocalVersion() - before;
    }
    static StorageManager& Storage() { return StorageManager::Instance(); }

    KitRun<Engine::NoTransport> m_Run;
    StorageCommon& m_Common = m_Run.Start();
};

TEST_F(ProfileTest, OnlyRealChangesOfARecordRaiseTheVersion) {
    EXPECT_EQ(Counts([&] { m_Common.Clear(); }), 2u);  // the two maps count even when they are empty
    EXPECT_EQ(Counts([&] { m_Common.FacebookName = "Ada"; }), 1u);
    EXPECT_EQ(Counts([&] { m_Common.FacebookName = "Ada"; }), 0u);
    EXPECT_FALSE(Storage().SyncForce);
    EXPECT_EQ(Counts([&] { m_Common.PlayerId = 5; }), 1u);
    EXPECT_TRUE(Storage().SyncForce);

    StorageDictionary<std::string, int> map(false, true);
    EXPECT_EQ(Counts([&] { map.Add("a", 1); }), 1u);
    EXPECT_TRUE(Storage().SyncForceRemote);
    EXPECT_EQ(Counts([&] { EXPECT_THROW(map.Add("a", 2), Engine::Error); }), 0u);
    EXPECT_EQ(Counts([&] { map.Set("a", 1); }), 0u);
    EXPECT_EQ(Counts([&] { EXPECT_FALSE(map.Remove("b")); }), 1u);

    StorageList<int> list;
    EXPECT_EQ(Counts([&] { list.AddRange({3, 1, 2}); }), 1u);
    EXPECT_EQ(Counts([&] { list.Sort(std::less<>()); }), 1u);
    EXPECT_EQ(Counts([&] { list.Set(0, 1); }), 0u);
    EXPECT_EQ(Counts([&] { EXPECT_THROW(list.RemoveAt(3), Engine::Error); }), 0u);
    EXPECT_EQ(list.Items(), std::vector({1, 2, 3}));
}

TEST_F(ProfileTest, AProfileIsSavedWithinASecondAndReadAgain) {
    m_Common.PlayerId = 5;  // saved at once, which doesn't hurry later changes
    m_Run.World.Frame();
    const std::string urgent = Engine::Settings::Text("StorageData");
    EXPECT_NE(urgent, "");
    m_Run.World.Run(5);
    m_Common.Name = "Ada";
    m_Common.RemoteGroupIdDatas.Set("shop", 4);
    m_Run.World.Frame();
    const std::string first = Engine::Settings::Text("StorageData");
    EXPECT_NE(first, urgent);
    m_Common.Name = "Grace";
    m_Run.World.Run(0.9f);
    EXPECT_EQ(Engine::Settings::Text("StorageData"), first);
    m_Run.World.Run(0.2f);
    EXPECT_NE(Engine::Settings::Text("StorageData"), first);

    const std::string json = Storage().ToJson();
    EXPECT_NE(json.find(R"("name":"Grace")"), json.npos);
    EXPECT_NE(json.find(R"("remoteGroupIdDatas":{"shop":4})"), json.npos);
    m_Common.Clear();
    EXPECT_EQ(Counts([&] { Storage().FromJson(R"({"StorageCommon": {"name": "Ada", "email": null}, "Other": {}})"); }),
              0u);
    EXPECT_EQ(m_Common.Name.Get(), "Ada");
    EXPECT_THROW(Storage().FromJson("{\"StorageCommon\""), Engine::Error);
}

TEST_F(ProfileTest, DaysInARowAreCounted) {
    AccountManager::Instance();
    StorageActiveData& days = m_Common.ActiveData;
    for (const auto& [daysSince, inARow] : {std::pair(0, 1), {1, 2}, {1, 3}, {2, 1}}) {
        days.LastActiveTime = days.LastActiveTime - std::uint64_t(daysSince) * 86'400;
        m_Run.World.Run(21, 0.5f);
        EXPECT_EQ(days.ContinuousActiveDays.Get(), std::uint32_t(inARow));
    }
}

TEST_F(ProfileTest, ACopyThatCantBeReadTakesNothingAway) {
    m_Common.Name = "Ada";
    Network::API::Protocol::Profile server;
    server.set_version(9);
    for (const char* broken : {"", "[]", "{\"StorageCommon\": {", "{\"StorageCommon\": 5}"}) {
        server.set_json(broken);
        Storage().ResolveProfileConfict(server, true);
        EXPECT_EQ(m_Common.Name.Get(), "Ada");
        EXPECT_EQ(Storage().RemoteVersionACK(), 9u) << "the next upload takes its place";
    }
    for (const int version : {7, 9}) {
        Storage().SetLocalVersion(std::uint64_t(version));
        Storage().ResolveProfileConfict(server, false);
        EXPECT_EQ(Storage().RemoteVersionACK(), 9u);
        EXPECT_EQ(Storage().LocalVersion(), 10u) << "above the server's, so that the kept copy is uploaded";
    }
    server.set_json("{}");
    Storage().ResolveProfileConfict(server, true);
    EXPECT_EQ(m_Common.Name.Get(), "");
    EXPECT_EQ(Storage().LocalVersion(), 9u);
}

// Two players log in on one device. The first player's requests are answered after the second one's.
class SlowServerTest : public testing::Test {
protected:
    SlowServerTest() {
        m_Run.Servers.Answer = [this](const Engine::HttpRequest& request) {
            if (request.Url.ends_with("/login")) m_Run.Servers.Hold = m_HoldsAfterLogin;
            return m_Server(request);
        };
    }
    void Login(std::uint64_t player, bool holdsAfterwards = false, Engine::Listener<bool> callback = {}) {
        m_Run.Servers.Hold = false;
        m_HoldsAfterLogin = holdsAfterwards;
        m_Server.SetPlayer(player);
        AccountManager::Instance().LoginWithEmailAndPassword("a@example.org", "x", std::move(callback));
        m_Run.World.Frames(5);
    }

    KitRun<Engine::RecordingTransport> m_Run;
    ServerAnswers m_Server;
    StorageCommon& m_Common = m_Run.Start();
    bool m_HoldsAfterLogin = false;
};

TEST_F(SlowServerTest, AnotherVersionThereIsAConflictUnlessAnAnswerWasLost) {
    m_Server.Set("/profile", Network::API::Protocol::SGetProfile());
    Login(1);
    m_Run.World.Run(10, 0.1f);  // the facts about the device have been written by now
    StorageManager& storage = StorageManager::Instance();
    const struct {
        std::uint64_t There, Sent;
        std::optional<std::uint64_t> SentChange;
        int Conflicts;
    } cases[] = {
        {5, 8, {}, 0}, {8, 8, {}, 0}, {9, 8, {}, 1}, {9, 9, 7, 2}};  // the last one is another device's version 9
    for (const auto& [there, sent, sentChange, conflicts] : cases) {
        storage.SetRemoteVersionACK(5);
        storage.SetRemoteVersionSYN(sent, sentChange);
        storage.SetLocalVersion(10);
        Network::API::Protocol::SUpdateProfile refused;
        refused.mutable_profile()->set_version(there);
        refused.mutable_profile()->set_json("{}");
        m_Server.Set("/profile", refused, Network::API::Protocol::PROFILE_VERSION_CONFLICTION_ERROR);
        storage.SyncForceRemote = true;
        m_Run.World.Frames(5);
        EXPECT_EQ(m_Run.Conflicts, conflicts) << there;
        EXPECT_EQ(storage.RemoteVersionACK(), there);
        EXPECT_EQ(storage.RemoteVersionSYN(), there);
        EXPECT_GE(storage.LocalVersion(), 10u) << "goes up with the next upload";
    }
}

// Otherwise another device could count up to the same version after the server was set back, and seem to be in step.
TEST_F(SlowServerTest, AnUploadsVersionIsNotBelowTheTimeOfTheChange) {
    m_Server.Set("/profile", Network::API::Protocol::SGetProfile());
    Login(1);
    m_Common.Name = "Ada";
    StorageManager::Instance().SyncForceRemote = true;
    m_Run.World.Frames(2);
    EXPECT_GE(StorageManager::Instance().RemoteVersionSYN(), m_Common.UpdatedAt);
}

TEST_F(SlowServerTest, AClearedProfileIsUploadedAfterTheAnswerToAnEarlierUpload) {
    Login(1);
    m_Common.Name = "Ada";
    m_Run.Servers.Hold = true;
    StorageManager& storage = StorageManager::Instance();
    storage.SyncForceRemote = true;
    m_Run.World.Frames(2);
    Network::API::Protocol::SUpdateProfile uploaded;
    uploaded.mutable_profile()->set_version(storage.RemoteVersionSYN());
    m_Server.Set("/profile", uploaded);
    storage.ClearAll();
    m_Run.Servers.Release();
    m_Run.World.Frames(5);
    m_Common.Name = "Grace";
    EXPECT_GT(storage.LocalVersion(), storage.RemoteVersionACK());
}

TEST_F(SlowServerTest, AnUploadOfThePlayerBeforeDoesntCountForTheNextOne) {
    Network::API::Protocol::SUpdateProfile uploaded;
    uploaded.mutable_profile()->set_version(57);
    m_Server.Set("/profile", uploaded);
    Login(1);
    m_Run.Servers.Hold = true;
    StorageManager::Instance().SyncForceRemote = true;
    m_Run.World.Frames(2);
    Login(2);
    Login(1);  // begins anew, too: the records were cleared
    m_Run.Servers.Release();
    m_Run.World.Frames(5);
    EXPECT_EQ(StorageManager::Instance().RemoteVersionACK(), 0u);
}

TEST_F(SlowServerTest, TheProfileOfThePlayerBeforeIsntTakenForTheNextOnes) {
    m_Server.Set("/profile", Network::API::Protocol::SGetProfile());
    Login(1, true);
    Login(2);
    m_Common.Name = "Grace";
    Network::API::Protocol::SGetProfile first;
    first.mutable_profile()->set_version(57);
    first.mutable_profile()->set_json(R"({"StorageCommon": {"playerId": 1, "name": "Ada"}})");
    m_Server.Set("/profile", first, Network::API::Protocol::PROFILE_VERSION_CONFLICTION_ERROR);
    m_Run.Servers.Release();
    m_Run.World.Frames(5);
    EXPECT_EQ(m_Common.Name.Get(), "Grace");
    EXPECT_EQ(m_Common.PlayerId, 2u);
}

TEST_F(SlowServerTest, AConflictOfThePlayerBeforeCantBeAnsweredForTheNextOne) {
    using Network::API::Protocol::SGetProfile;
    m_Run.AnswersConflicts = false;
    SGetProfile copies[2];
    std::vector<std::string> logins;
    for (const std::uint64_t player : {1, 2}) {
        SGetProfile& copy = copies[player - 1];
        copy.mutable_profile()->set_version(57);
        copy.mutable_profile()->set_json(player == 1 ? R"({"StorageCommon": {"playerId": 1, "name": "Ada"}})"
                                                     : R"({"StorageCommon": {"playerId": 2, "name": "Grace"}})");
        m_Server.Set("/profile", copy, Network::API::Protocol::PROFILE_VERSION_CONFLICTION_ERROR);
        Login(player, false, Engine::BindClosure(m_Run, [&, player](bool success) {
                  logins.push_back(std::to_string(player) + (success ? " is in" : " has left"));
              }));
    }
    EXPECT_EQ(m_Run.Conflicts, 2);
    StorageManager& storage = StorageManager::Instance();
    storage.ResolveProfileConfict(copies[0].profile(), true);
    EXPECT_EQ(m_Common.Name.Get(), "");
    for (const int answered : {1, 0}) {
        storage.ResolveProfileConfict(copies[answered].profile(), true);
        EXPECT_EQ(m_Common.Name.Get(), "Grace");
    }
    EXPECT_EQ(logins, std::vector<std::string>({"1 has left", "2 is in"}));
}

// The app may be closed at any moment of a login.
TEST_F(SlowServerTest, ANewLoginIsNeverStoredBesideTheProfileOfThePlayerBefore) {
    m_Server.Set("/profile", Network::API::Protocol::SGetProfile());
    Login(1);
    m_Common.Name = "Ada";
    StorageManager::Instance().SaveToLocal();
    std::string stored;
    EventManager::Instance().Subscribe<LoginEvent>(
        Engine::BindClosure(m_Run, [&](const LoginEvent&) { stored = Utils::ReadFromLocal("StorageData", ""); }));
    Login(2);
    EXPECT_NE(stored, "");
    EXPECT_EQ(stored.find("Ada"), std::string::npos);
}

TEST(StoredProfileTest, ProfilesStoredByEarlierVersionsAreRead) {
    KitRun<Engine::NoTransport> run;
    Engine::Settings::SetText("RemoteStorageVersion", "TuSAdMG+Vrc7dvKHj2Dh5A==");
    Engine::Settings::SetText("RemoteVersionLocal", "Eo++5iG3M8VwElt20GVaiHOT8GhVEW0Q4ye/oAF0txY=");
    Engine::Settings::SetText("token", "mncE8yfApmVO9zPFkbFFiw==");
    run.Start();
    EXPECT_EQ(StorageManager::Instance().RemoteVersionACK(), 42u);
    EXPECT_EQ(StorageManager::Instance().RemoteVersionSYN(), std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(AccountManager::Instance().Token(), "tok-1");
}

TEST_F(ProfileTest, FieldsKeepTheNamesThatServersAndOtherVersionsKnow) {
    Engine::Faults faults;
    const Engine::Json profile = Engine::Json::Parse(Storage().ToJson(), "profile", faults);
    std::string names;
    for (const Engine::Json::Member& member : profile["StorageCommon"].Members()) names += member.Name + " ";
    EXPECT_EQ(
        names,
        "playerId deviceId email facebookId facebookName facebookEmail name revenueCount revenueUSDCents "
        "lastRevenueTime installedAt updatedAt adjustId adid idfa idfv gaid platform locale origLocale country "
        "region timeZone resVersion naviveVersion deviceModel deviceType deviceMemory inviteCode abtests "
        "firebaseInstanceId appleAccountId adsPredictUserGroup marketing adsUserGroupMarketingOverride activeData "
        "adCountResetTime adCountStageState adRewardWatchedCount remoteGroupIdDatas ");
}

TEST(StoredProfileTest, ADamagedProfileIsBackedUpAndReplacedByTheServers) {
    KitRun<Engine::NoTransport> run;
    Engine::Settings::SetText("StorageData", "from another key");
    Engine::Settings::SetText("StorageVersion", "?");
    EXPECT_EQ(run.Start().Name.Get(), "");
    EXPECT_EQ(Engine::Settings::Text("StorageData.damaged"), "from another key");
    EXPECT_EQ(StorageManager::Instance().RemoteVersionACK(), 0u);
}

TEST(StoredLoginTest, ATokenStoredUnderAnotherKeyIsIgnored) {
    const KitRun<Engine::NoTransport> run;
    Utils::SaveToLocal("token", "\x01\x9f~nonsense");
    Utils::SaveToLocal("refreshToken", "sound");
    EXPECT_EQ(AccountManager::Instance().Token(), "");
    EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::TOKEN_EXPIRED);
}

TEST(StoredLoginTest, ALoginThatCantBeRenewedIsDeleted) {
    const KitRun<Engine::NoTransport> run;
    Utils::SaveToLocal("token", "sound");
    Engine::Settings::SetText("refreshToken", "damaged");
    EXPECT_EQ(AccountManager::Instance().Token(), "");
    EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::LOGOUT);
}

}  // namespace
}  // namespace Halvexkit
