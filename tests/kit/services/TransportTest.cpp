#include <gtest/gtest.h>

#include "engine/codec/Ciphers.h"
#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/transport/APIConfig.h"
#include "kit/services/transport/APIManager.h"
#include "support/Reports.h"

namespace Halvexkit {
namespace {

using namespace Network::API;
using namespace Network::API::Protocol;

std::string Enciphered(const std::string& text) { return Engine::Codec::Rc4("secret", text); }

class TransportTest : public testing::Test {
protected:
    TransportTest() {
        m_Run.Servers.Answer = [this](const Engine::HttpRequest&) { return m_Reply; };
    }
    // The result of a request without a login: "config" or "code text".
    std::string Ask() {
        std::string heard;
        CGetConfig request;
        request.set_route("here");
        APIManager::Instance().Send<CGetConfig, SGetConfig>(
            request, Engine::BindClosure(m_Run, [&](const SGetConfig& reply) { heard = reply.config().json(); }),
            Engine::BindClosure(m_Run, [&](ErrorCode code, const std::string& text, const SGetConfig*) {
                heard = std::to_string(code) + " " + text;
            }));
        EXPECT_EQ(heard, "");  // callbacks are never called before `Send` returns
        m_Run.World.Frames(4);
        return heard;
    }

    KitRun<Engine::RecordingTransport> m_Run;
    std::optional<Engine::HttpReply> m_Reply;
};

TEST_F(TransportTest, EveryAnswerReachesItsCallerOnce) {
    SGetConfig config;
    config.mutable_config()->set_json("config");
    const std::string body = Enciphered(Encode(config));
    const std::string packed = Enciphered(APIManager::gzip(Encode(config)));
    const struct {
        Engine::HttpReply Reply;
        std::string Heard;
    } cases[] = {
        {{200, body, {{"X-Errno", "0"}}}, "config"},
        {{200, packed, {{"x-errno", "-3"}, {"x-gzip", "1"}}}, "config"},
        {{200, body, {}}, "1 Unknow"},
        {{200, "", {{"x-errno", "18"}, {"x-errmsg", "closed"}}}, "18 closed"},
        {{200, "", {{"x-errno", "two"}}}, "1 Unknow"},
        {{500, "", {}}, "6 500"},
    };
    for (const auto& [reply, heard] : cases) {
        m_Reply = reply;
        EXPECT_EQ(Ask(), heard);
    }
    m_Reply = {200, "<html>Welcome to our hotel</html>", {{"x-errno", "0"}}};
    EXPECT_TRUE(Ask().starts_with("1 "));
    m_Reply = {200, packed.substr(0, packed.size() - 4), {{"x-errno", "0"}, {"x-gzip", "1"}}};
    EXPECT_TRUE(Ask().starts_with("1 "));
    EXPECT_FALSE(m_Run.World.Logged("hotel"));
}

TEST_F(TransportTest, TheServersAddressMayEndWithASlash) {
    m_Run.Deploy(R"({"API_Server_URL_Beta": "http://127.0.0.1/game/"})");
    Ask();
    EXPECT_EQ(m_Run.Servers.Sent.back().Url, "http://127.0.0.1/game/client_config");
}

TEST_F(TransportTest, WithoutANamedTypeTheReplyHasTheTypeOfTheRequest) {
    SGetConfig config;
    config.mutable_config()->set_json("config");
    m_Reply = {200, Enciphered(Encode(config)), {{"x-errno", "0"}}};
    int heard = 0;
    const auto hear = Engine::BindClosure(m_Run, [&](const Message& reply) { heard += Equal(reply, config); });
    APIManager::Instance().Send(CGetConfig(), hear, {});
    APIManager::Instance().Send<CGetConfig, Message>({}, hear, {});
    m_Run.World.Frames(4);
    EXPECT_EQ(heard, 2);
}

TEST_F(TransportTest, AFrameDeliversOneSuccessAndOneFailureWhateverTheirCallersDo) {
    m_Run.Start();
    std::string heard;
    m_Run.Servers.Answer = [](const Engine::HttpRequest& request) {
        const bool fails = Parse<CGetConfig>(Enciphered(request.Body))->route().starts_with("bad");
        return Engine::HttpReply{200, "", {{"x-errno", fails ? "18" : "0"}}};
    };
    m_Run.Servers.Hold = true;
    for (const std::string route : {"good1 ", "bad1 ", "good2 ", "bad2 ", "good3 "}) {
        CGetConfig request;
        request.set_route(route);
        APIManager::Instance().Send<CGetConfig, SGetConfig>(
            request,
            Engine::BindClosure(m_Run,
                                [&heard, route](const SGetConfig&) {
                                    heard += route;
                                    throw Engine::Error("no tea");
                                }),
            Engine::BindClosure(m_Run,
                                [&heard, route](ErrorCode, const std::string&, const SGetConfig*) { heard += route; }));
    }
    m_Run.World.Frames(2);
    m_Run.Servers.Release();
    std::vector<std::string> frames;
    for (int frame = 0; frame < 6; ++frame) {
        m_Run.World.Frame();
        if (!heard.empty()) frames.push_back(std::exchange(heard, ""));
    }
    EXPECT_EQ(frames, (std::vector<std::string>{"good1 bad1 ", "good2 bad2 ", "good3 "}));
}

// Events carry the server's time, even while the server can't be reached.
TEST_F(TransportTest, TheServersTimeStaysNearItsLastAnswer) {
    constexpr std::int64_t now = 1'600'000'000'000, ahead = 5000;
    m_Run.World.SetTime(now);
    m_Run.Start();
    APIManager& server = APIManager::Instance();
    const auto difference = [&](std::int64_t from) { return double(std::int64_t(server.GetServerTime()) - from); };
    EXPECT_EQ(difference(now), 0) << "nobody has told another one";
    SLogin login;
    login.set_token("token");
    login.set_expire(86'400'000);
    SHeartBeat beat;
    beat.set_timestamp(std::uint64_t(now + ahead));
    m_Run.Servers.Answer = [&](const Engine::HttpRequest& request) {
        const bool logsIn = request.Url.ends_with("/login");
        const std::string reply = logsIn ? Encode(login) : request.Url.ends_with("/heart_beat") ? Encode(beat) : "";
        return Engine::HttpReply{200, Enciphered(reply), {{"x-errno", "0"}}};
    };
    AccountManager::Instance().LoginWithEmailAndPassword("a@example.org", "x", {});
    m_Run.World.Frames(8);
    for (const std::int64_t passed : {0, 3'600'000, 7'300'000, -3'600'000}) {
        m_Run.World.SetTime(now + passed);
        const bool isTrusted = passed >= 0 && passed <= 7'200'000;
        EXPECT_NEAR(difference(now + ahead), double(isTrusted ? passed : 0), 500) << passed;
    }
}

TEST_F(TransportTest, RequestsHaveTheHeadersThatTheServerNeeds) {
    m_Run.Start().AdsPredictUserGroup = 2;
    Ask();
    const Engine::HttpRequest& sent = m_Run.Servers.Sent.front();
    EXPECT_EQ(sent.Method, "POST");
    EXPECT_EQ(sent.Url, "http://127.0.0.1:1/client_config");
    EXPECT_EQ(Enciphered(sent.Body), "\x0a\x04here");
    const auto told = [&](const std::string& name, const std::string& value) {
        return std::ranges::count(sent.Headers, std::pair(name, value)) == 1;
    };
    EXPECT_TRUE(told("x-type", "protobuf") && told("x-method", "GET") && told("x-platform", "Google"));
    EXPECT_TRUE(told("x-user-group", "2"));
    EXPECT_FALSE(told("x-gzip", "1"));
}

TEST_F(TransportTest, WhatCantBeSentIsRefusedWithItsReason) {
    std::string heard;
    const auto hear = [&](ErrorCode code, const std::string& text) { heard = std::to_string(code) + " " + text; };
    APIManager& server = APIManager::Instance();
    server.Send<CGetProfile, SUpdateProfile>(
        {}, {}, Engine::BindClosure(m_Run, [&](ErrorCode code, const std::string& text, const SUpdateProfile*) {
            hear(code, text);
        }));
    EXPECT_EQ(heard, "2 request and response type not match");
    server.Send<CGetProfile, SGetProfile>(
        {}, {}, Engine::BindClosure(m_Run, [&](ErrorCode code, const std::string& text, const SGetProfile*) {
            hear(code, text);
        }));
    m_Run.World.Frames(2);
    EXPECT_EQ(heard, "16 not login");
    EXPECT_TRUE(m_Run.Servers.Sent.empty());
}

TEST_F(TransportTest, AMissingServerSecretIsReportedOnceAndNothingIsSent) {
    m_Run.Deploy(R"({"API_Server_Secret_Beta": ""})");
    Engine::ExpectReport("API_Server_Secret_Beta is missing");
    m_Run.Start();
    EXPECT_THROW(AccountManager::Instance().Login(Engine::Listener<bool>(), Engine::Listener<>()), Engine::Error);
    EXPECT_EQ(Ask(), "5 no network");
    m_Run.World.Run(65, 0.1f);  // long enough for logins and heartbeats
    EXPECT_TRUE(m_Run.Servers.Sent.empty());
}

TEST_F(TransportTest, EveryRequestHasARouteAndAReply) {
    for (const auto& [request, entry] : APIConfig::APIEntries()) {
        if (request == "CGetLeaderboardMeInfo") continue;  // the protocol has no such message
        EXPECT_TRUE(Protocol::Parse(request, "") && Protocol::Parse(Protocol::ReplyName(request), "")) << request;
    }
    const APIEntry& update = *APIConfig::Find("CUpdateProfile");
    EXPECT_EQ(update.method + " " + update.uri, "PUT /api/profile");
    EXPECT_TRUE(update.gzip && !update.ignoreAuth);
    EXPECT_EQ(APIConfig::Find("CGetTestGroups")->timeout, 60);
    EXPECT_EQ(APIConfig::Find("CMakeCoffee"), nullptr);
    EXPECT_NE(BIManager::Instance().GetThirdPartyTrackingConfig("gameeventftetapopenshop"), nullptr);
    EXPECT_EQ(BIManager::Instance().GetThirdPartyTrackingConfig("GameEventFirstKill"), nullptr);
}

}  // namespace
}  // namespace Halvexkit
