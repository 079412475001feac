#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <optional>
#include <thread>

#include "SilentLookups.h"
#include "TestServer.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/RecordingTransport.h"
#include "engine/net/SocketClient.h"
#include "engine/net/SocketExchange.h"
#include "engine/net/SocketLine.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// An independent implementation of the protocol, which runs as a process of its own.
class SocketServer {
public:
    explicit SocketServer(const std::string& certificate = {}) : m_Scheme(certificate.empty() ? "http" : "https") {
        int orders[2], answers[2];
        if (pipe(orders) != 0 || pipe(answers) != 0) throw Error("no pipe");
        m_Process = fork();
        if (m_Process == 0) {
            dup2(orders[0], STDIN_FILENO), dup2(answers[1], STDOUT_FILENO);
            for (const int end : {orders[0], orders[1], answers[0], answers[1]}) close(end);
            const char* const identity = certificate.empty() ? nullptr : certificate.c_str();
            execl("tests/engine/net/socket_server.py", "socket_server.py", identity, nullptr);
            _exit(1);
        }
        close(orders[0]), close(answers[1]);
        m_Orders = orders[1];
        std::FILE* const lines = fdopen(answers[0], "r");
        const bool isReady = std::fscanf(lines, "%d", &m_Port) == 1;
        std::fclose(lines);
        if (isReady) return;
        End();
        throw Error("the server doesn't start");  // ends the test, which would wait for it
    }
    ~SocketServer() { End(); }
    void Kill() const { kill(m_Process, SIGKILL); }
    std::string Url() const { return m_Scheme + "://127.0.0.1:" + std::to_string(m_Port) + "/socket.io/"; }

private:
    void End() const {
        close(m_Orders);
        waitpid(m_Process, nullptr, 0);
    }

    const std::string m_Scheme;
    pid_t m_Process = -1;
    int m_Orders = -1, m_Port = 0;
};

SocketBytes Bytes(std::initializer_list<int> values) {
    SocketBytes bytes;
    for (const int value : values) bytes.Bytes += char(value);
    return bytes;
}

// Notes the events of a client.
class Sockets : public testing::Test, public Tracked {
public:
    void OnAnswer(const SocketValues& values) { OnReceived("answer", values); }

protected:
    void Watch(SocketClient& client) {
        client.Connected.Add(Bind<&Sockets::OnConnected>(*this));
        client.Disconnected.Add(Bind<&Sockets::OnDisconnected>(*this));
        client.Failed.Add(Bind<&Sockets::OnFailed>(*this));
        client.Received.Add(Bind<&Sockets::OnReceived>(*this));
    }
    void OnConnected() { Heard.push_back("connected"); }
    void OnDisconnected() { Heard.push_back("disconnected"); }
    void OnFailed(const std::string& why) { Heard.push_back("failed: " + why); }
    void OnReceived(const std::string& event, const SocketValues& values) {
        Heard.push_back(event);
        Values = values;
    }
    void HearAtLeast(std::size_t count) {  // fails after a minute
        const auto limit = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (Heard.size() < count) {
            ASSERT_LT(std::chrono::steady_clock::now(), limit) << testing::PrintToString(Heard);
            MainThread::RunPosted();
            std::this_thread::yield();
        }
    }

    WorldState World;
    std::vector<std::string> Heard;
    SocketValues Values;  // the values of the last event
};

TEST_F(Sockets, SpeakWithAnotherImplementation) {
    const SocketServer server;
    SocketClient client(server.Url(), {{"token", "a b&c=ü"}, {"empty", ""}, {"first", "last"}});
    Watch(client);
    client.Open();
    EXPECT_FALSE(client.IsOpen());
    HearAtLeast(2);
    EXPECT_THAT(Heard, ElementsAre("connected", "hello"));
    EXPECT_THAT(Values, ElementsAre(SocketValue("token=a b&c=ü;empty=;first=last")));
    EXPECT_TRUE(client.IsOpen());

    const SocketValues sent{Bytes({0, 255}), false, nullptr, std::int64_t(1) << 53, "\"text\"", Bytes({})};
    client.Emit("echo", sent, Bind<&Sockets::OnAnswer>(*this));
    HearAtLeast(3);
    EXPECT_EQ(Values, sent);
    client.Emit("push", {});
    HearAtLeast(4);
    EXPECT_EQ(Heard.back(), "/push");
    EXPECT_EQ(Values, (SocketValues{"first", Bytes({}), std::int64_t(7), nullptr, Bytes({0, 255}), true}));

    client.Emit("leave", {});
    HearAtLeast(5);
    EXPECT_EQ(Heard.back(), "disconnected");
    EXPECT_FALSE(client.IsOpen());
    client.Open();
    HearAtLeast(7);
    EXPECT_TRUE(client.IsOpen()) << "the same client may be opened again";
}

TEST_F(Sockets, SayWhyTheyDontOpenAndWhenTheServerIsGone) {
    const SocketServer server;
    SocketClient refused(server.Url(), {{"token", "wrong"}}), unsafe("http://example.com/socket.io/", {});
    Watch(refused), Watch(unsafe);
    refused.Open();
    HearAtLeast(1);
    EXPECT_THAT(Heard.back(), HasSubstr("no such player"));
    unsafe.Open();
    HearAtLeast(2);
    EXPECT_THAT(Heard.back(), HasSubstr("this machine only"));

    SocketClient client(server.Url(), {});
    Watch(client);
    client.Open();
    HearAtLeast(4);
    server.Kill();
    HearAtLeast(5);
    EXPECT_EQ(Heard.back(), "disconnected");
    client.Open();
    HearAtLeast(6);
    EXPECT_THAT(Heard.back(), HasSubstr("failed: "));
}

TEST_F(Sockets, EncryptAndCheckTheServersCertificate) {
    const TestServer known([](const std::string&) { return std::string(); }, true);
    const SocketServer server(known.Certificate());
    SocketClient stranger(server.Url(), {});
    Watch(stranger);
    stranger.Open();
    HearAtLeast(1);
    EXPECT_THAT(Heard.back(), HasSubstr("certificate verify failed"));

    CurlTransport trusting(known.Certificate());
    HttpTransport::Use(trusting);
    SocketClient client(server.Url(), {});
    Watch(client);
    client.Open();
    HearAtLeast(3);
    const SocketValues sent{Bytes({0, 255}), std::string(100'000, 'x')};
    client.Emit("echo", sent, Bind<&Sockets::OnAnswer>(*this));
    HearAtLeast(4);
    EXPECT_EQ(Values, sent);
    client.Close();
}

TEST_F(Sockets, AnswerPings) {
    const SocketServer server;
    SocketClient client(server.Url(), {});
    Watch(client);
    client.Open();
    HearAtLeast(2);
    client.Emit("pings", {}, Bind<&Sockets::OnAnswer>(*this));
    HearAtLeast(3);
    EXPECT_THAT(Values, ElementsAre(SocketValue(std::int64_t(3))));
}

TEST_F(Sockets, ANameWithoutAnAnswerHoldsUpNeitherOtherSocketsNorTheEnd) {
    const SocketServer server;
    std::optional<CurlTransport> network(std::in_place);
    HttpTransport::Use(*network);
    SocketClient lost(std::string("https://") + SilentLookups::Host, {}), client(server.Url(), {});
    Watch(lost);
    Watch(client);
    std::optional<SilentLookups> tunnel(std::in_place);
    lost.Open();
    tunnel->Await(1);
    client.Open();
    HearAtLeast(2);
    EXPECT_EQ(tunnel->Waiting(), 1);
    tunnel.reset();
    HearAtLeast(3);
    EXPECT_THAT(Heard, ElementsAre("connected", "hello", HasSubstr("failed: Host not found")));

    tunnel.emplace();
    lost.Open();
    tunnel->Await(1);
    network.reset();
    EXPECT_EQ(tunnel->Waiting(), 1);
}

TEST_F(Sockets, MayOutliveTheNetwork) {
    const SocketServer server;
    std::optional<CurlTransport> network(std::in_place);
    HttpTransport::Use(*network);
    SocketClient client(server.Url(), {});
    Watch(client);
    client.Open();
    HearAtLeast(2);
    network.reset();
    client.Emit("echo", {});
    client.Close();
}

TEST_F(Sockets, AreSilentOnceTheyAreClosedOrGone) {
    RecordingTransport network;
    network.OpensSockets = true;
    HttpTransport::Use(network);
    std::optional<SocketClient> client(std::in_place, "https://example.com/socket.io/",
                                       std::vector<std::pair<std::string, std::string>>{});
    Watch(*client);
    client->Open();
    client->Close();
    MainThread::RunPosted();
    EXPECT_THAT(Heard, IsEmpty());
    EXPECT_TRUE(network.Sockets.back()->GivenUp());

    client->Open();
    MainThread::RunPosted();
    client->Emit("CHeartBeat", {true}, Bind<&Sockets::OnAnswer>(*this));
    const std::vector<SocketPacket> sent = network.Sockets.back()->TakeSent();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].Event, "CHeartBeat");
    client->Received.Add(BindClosure(*this, [&](const std::string&, const SocketValues&) { client.reset(); }));
    network.Sockets.back()->Receive({.Event = "last"});
    network.Sockets.back()->Receive(
        {.Type = SocketPacket::Kind::Acknowledgement, .Values = {"0"}, .Number = sent[0].Number});
    MainThread::RunPosted();
    EXPECT_THAT(Heard, ElementsAre("connected", "last"));
}

// A socket whose server sends one message a number of times, and reads nothing.
class OneSidedSocket : public WebSocket {
public:
    explicit OneSidedSocket(std::string message, int times = 1) : m_Message(std::move(message)), m_Times(times) {}

    void Open(const UrlParts&, const std::string&, Then then) override {
        IsOpen = true;
        then("");
    }
    void Read(Heard heard) override {
        if (m_Times-- > 0) heard("", {m_Message});
    }
    void Write(const Message&, Then) override {}
    void WaitAtMost(std::chrono::milliseconds silence) override { Silence = silence; }
    void Close() override {}
    void Cut() override {}
    Poster PostsWork() override { return {}; }

    bool IsOpen = false;
    std::chrono::milliseconds Silence{};

private:
    const std::string m_Message;
    int m_Times;
};

TEST(SocketGreetings, MayNameAnyTimesForPings) {
    using std::chrono::milliseconds;
    const struct {
        const char* Greeting;
        milliseconds Silence;
    } cases[] = {
        {R"(0{"pingInterval": 20000, "pingTimeout": 5000})", milliseconds(25'000)},
        {R"(0{"pingInterval": 9223372036854775807, "pingTimeout": 9223372036854775807})", milliseconds(7'200'000)},
        {R"(0{"pingInterval": -9223372036854775807, "pingTimeout": 0})", milliseconds(2)},
    };
    const WorldState world;
    for (const auto& [greeting, silence] : cases) {
        const auto socket = std::make_shared<OneSidedSocket>(greeting);
        const auto exchange = std::make_shared<SocketExchange>("https://example.com", Listener<>());
        std::make_shared<SocketLine>(exchange, socket)->Begin({});
        EXPECT_EQ(socket->Silence, silence) << greeting;
    }
}

TEST(SocketGreetings, ArentWaitedForWhenTheCallerHasClosedBefore) {
    const WorldState world;
    const auto socket = std::make_shared<OneSidedSocket>("");
    const auto exchange = std::make_shared<SocketExchange>("https://example.com", Listener<>());
    exchange->GiveUp();
    std::make_shared<SocketLine>(exchange, socket)->Begin({});
    EXPECT_FALSE(socket->IsOpen);
}

TEST(SocketLines, EndWhenTheServerReadsNothingOrNeverAcceptsThem) {
    const std::string filling(MostSocketBytes / 8, ' ');
    const struct {
        std::string Message;
        const char* Reason;
    } cases[] = {
        {"2" + filling, "the server doesn't read what is sent to it"},
        {R"(42["event")" + filling + "]", "the server sends too much before it accepts the connection"},
    };
    const WorldState world;
    for (const auto& [message, reason] : cases) {
        const auto socket = std::make_shared<OneSidedSocket>(message, 100);
        const auto exchange = std::make_shared<SocketExchange>("https://example.com", Listener<>());
        std::make_shared<SocketLine>(exchange, socket)->Begin({});
        EXPECT_EQ(exchange->Take().Reason, reason);
    }
}

TEST(SocketPackets, ThatAreBrokenAreRefused) {
    for (const char* broken :
         {"", "9", "2", "2{}", "2[]", "2[", "5[\"a\"]", "51-[\"a\"]", "599999999999-[\"a\"]", "3"}) {
        EXPECT_THROW(SocketPacketReader().Read(broken), Error) << broken;
    }
    EXPECT_THROW(SocketPacketReader().ReadAttachment("x"), Error);
    SocketPacketReader reader;
    EXPECT_FALSE(reader.Read(R"(52-/,7["a",{"_placeholder":true,"num":1},{"_placeholder":true,"num":0},[1.5]])"));
    EXPECT_FALSE(reader.ReadAttachment("x"));
    const std::optional<SocketPacket> whole = reader.ReadAttachment("y");
    ASSERT_TRUE(whole);
    EXPECT_EQ(*whole, (SocketPacket{.Event = "a", .Values = {Bytes({'y'}), Bytes({'x'}), "[1.5]"}, .Number = 7}));
}

TEST(SocketPackets, HaveAttachmentsOfALimitedLengthTogether) {
    SocketPacketReader reader;
    EXPECT_FALSE(reader.Read(R"(52-["a",{"_placeholder":true,"num":0},{"_placeholder":true,"num":1}])"));
    EXPECT_FALSE(reader.ReadAttachment(std::string(MostSocketBytes, 'x')));
    EXPECT_THROW(reader.ReadAttachment("x"), Error);
}

}  // namespace

}  // namespace Ashvane::Engine
