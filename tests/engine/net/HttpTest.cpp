/*
 * Runs HTTP calls against local servers and checks what their listener hears, from the headers
 * sent to limits, streaming, timeouts, aborts, redirects and certificates. A call is sent with
 * Witness::Hear as its listener, the transport works in the background, and RunPosted delivers the
 * events on the test's own thread. The shared Witness collects states and fragments until the
 * stream has ended, and has to be reset between calls. Tests that need control over the transport
 * install their own through HttpTransport::Use before sending.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <numeric>
#include <optional>

#include "SilentLookups.h"
#include "TestServer.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/HttpCall.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/RecordingTransport.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

constexpr float EnoughToConnect = 2;  // seconds, also while other programs use all processors

// Notes the state of a call at each of its events.
class Witness : public Tracked {
public:
    // Takes the waiting fragments out of the call at each event, so none is recorded twice. The
    // abort comes last, so that the notes show the call as it was when the event arrived.
    void Hear(HttpCall& call) {
        States.push_back(call.State());
        for (std::string& fragment : call.TakeFragments()) Fragments.push_back(std::move(fragment));
        HadReply.push_back(call.Reply() != nullptr);
        Ended = call.StreamEnded();
        if (AbortAtOnce) call.Abort();
    }

    std::vector<HttpState> States;
    std::vector<std::string> Fragments;
    std::vector<bool> HadReply;
    bool Ended = false, AbortAtOnce = false;
};

class Http : public testing::Test {
protected:
    // The network takes real time. After a minute the test fails.
    template <class F> void RunUntil(F done) {
        const auto limit = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (!done()) {
            // A failed ASSERT returns from RunUntil but not from the test, whose later checks
            // still run.
            ASSERT_LT(std::chrono::steady_clock::now(), limit);
            // Listeners are called from here. Without it a finished transfer would never become
            // visible to the waiting condition.
            MainThread::RunPosted();
            std::this_thread::yield();
        }
    }
    // Sends a call and waits for its last event. Ended and States must be reset before a second
    // use: a leftover Ended would stop the wait at once, and leftover states would fail the check
    // that nothing is reported inside Send.
    void Finish(HttpCall& call) {
        call.Send(Bind<&Witness::Hear>(Heard));
        EXPECT_TRUE(Heard.States.empty()) << "never inside Send";
        RunUntil([&] { return Heard.Ended; });
    }

    WorldState World;
    // Declared after World and therefore destroyed before it, while the world still exists.
    Witness Heard;
};

TEST_F(Http, SendsOnlyTheGivenHeadersAndBody) {
    std::string request;
    TestServer server([&](const std::string& text) {
        // The handler runs on a server thread. The test reads the text after Finish, when the
        // reply to this request has already arrived.
        request = text;
        return HttpAnswer("201 Created", "X-Errno:  0 \r\nx-errno: 7\r\n", "done");
    });
    HttpCall call("PUT", server.Url("/api/my profile?a=1"));
    call.SetHeader("x-token", "old");
    // Header names are compared without regard to case, so this replaces the value above instead
    // of adding a second line, and the newer spelling is sent.
    call.SetHeader("X-Token", "new");
    call.SetHeader("x-empty", "");
    call.SetRange(10, 20);
    // The explicit length 3 keeps the zero byte, at which a plain C string would end. The body
    // must arrive unchanged after the blank line.
    call.SetBody(std::string("a\0b", 3) + std::string(5000, 'x'));
    EXPECT_EQ(call.State(), HttpState::Initial);
    Finish(call);

    EXPECT_THAT(Heard.States, ElementsAre(HttpState::Finished));
    ASSERT_NE(call.Reply(), nullptr);
    EXPECT_EQ(call.Reply()->Status, 201);
    EXPECT_EQ(call.Reply()->Body, "done");
    // Lookup ignores case as well, gives repeated headers in their order, and strips the blanks
    // around a value: "  0 " becomes "0".
    EXPECT_THAT(call.Reply()->Header("x-errno"), ElementsAre("0", "7"));
    EXPECT_TRUE(request.starts_with("PUT /api/my%20profile?a=1 HTTP/1.1\r\n")) << request;
    EXPECT_TRUE(request.ends_with("\r\n\r\n" + std::string("a\0b", 3) + std::string(5000, 'x')));
    EXPECT_THAT(request, HasSubstr("X-Token: new\r\n"));
    // An empty value is still sent as a header line. libcurl needs a special form for that, since
    // a name with nothing after its colon would otherwise remove the header.
    EXPECT_THAT(request, HasSubstr("x-empty:\r\n"));
    EXPECT_THAT(request, HasSubstr("Range: bytes=10-20\r\n"));
    EXPECT_THAT(request, HasSubstr("User-Agent: Ashvane\r\n"));
    // libcurl can add headers such as Expect or Content-Type by itself when there is a body; none
    // of them may appear unless the caller set it.
    for (const char* unwanted : {"old", "Expect", "Content-Type", "Cookie", "gzip"})
        EXPECT_THAT(request, Not(HasSubstr(unwanted)));
    // A line break inside a value would begin a new header line, so SetHeader throws.
    EXPECT_THROW(call.SetHeader("x", "1\r\ny: 2"), Error);
}

TEST_F(Http, APostMayHaveNoBodyAndAHeadHasNone) {
    std::string request;
    TestServer server([&](const std::string& text) {
        request = text;
        // The reply to a HEAD names a length of 123456 but carries no body. A client that waited
        // for those bytes would hang until a timeout.
        return text.starts_with("HEAD") ? "HTTP/1.1 200 OK\r\nContent-Length: 123456\r\n\r\n"
                                        : HttpAnswer("304 Not Modified");
    });
    HttpCall post("POST", server.Url("/"));
    Finish(post);
    EXPECT_THAT(request, HasSubstr("Content-Length: 0\r\n"));
    // The server answered 304, which counts as success here although it is not in the 200s.
    EXPECT_TRUE(post.Reply()->Success());
    Heard.Ended = false, Heard.States.clear();
    HttpCall head("HEAD", server.Url("/"));
    Finish(head);
    EXPECT_THAT(head.Reply()->Header("content-length"), ElementsAre("123456"));
    EXPECT_EQ(server.Connections(), 1) << "the connection was kept";
}

// The server keeps the connection open, and closes it as soon as the next request arrives.
TEST_F(Http, OnlySafeRequestsAreRepeatedWhenTheirConnectionDies) {
    std::atomic<int> losses = 0;  // each connection has its own thread
    TestServer server([&](const std::string& text) {
        // The counter goes up only for /lost, because the right side of && is skipped otherwise.
        // Only the first such request since the last reset loses its connection; a repeated one is
        // answered.
        const bool isLost = text.find("/lost") != std::string::npos && ++losses == 1;
        return isLost ? TestServer::HangsUp : HttpAnswer("200 OK");
    });
    for (const std::string method : {"GET", "POST"}) {
        for (const char* path : {"/", "/lost"}) {
            Heard.Ended = false, Heard.States.clear(), losses = 0;
            // The first round is a plain GET that leaves an open connection behind. The second
            // reuses it for /lost, which is the case where a client may be tempted to repeat a
            // request.
            HttpCall call(path == std::string("/") ? "GET" : method, server.Url(path));
            Finish(call);
        }
        // A GET is sent again and succeeds, so the server sees it twice. A POST may already have
        // had its effect, so it is seen once and ends in an error.
        EXPECT_EQ(losses, method == "GET" ? 2 : 1);
        EXPECT_EQ(Heard.States.back(), method == "GET" ? HttpState::Finished : HttpState::Error);
    }
}

TEST_F(Http, AReplyThatIsLongerThanItMayBeEndsTheRequest) {
    TestServer server([](const std::string&) { return HttpAnswer("200 OK", {}, std::string(100'000, 'x')); });
    // The limit is inclusive: a body of 100000 bytes passes with a limit of 100000 and fails with
    // 99999.
    for (const std::size_t most : {100'000, 99'999}) {
        Heard.Ended = false, Heard.States.clear();
        HttpCall call("GET", server.Url("/"));
        call.MostBytes = most;
        Finish(call);
        EXPECT_THAT(Heard.States, ElementsAre(most == 100'000 ? HttpState::Finished : HttpState::Error));
        EXPECT_EQ(call.Failure(), most == 100'000 ? "" : "the reply is longer than 99999 bytes");
    }
}

TEST_F(Http, EndlessTrailersEndTheRequest) {
    std::string trailers;
    while (trailers.size() < 1'000'000) trailers += "Again: " + std::string(200, 'x') + "\r\n";
    TestServer server([&](const std::string&) {
        // The body is complete after the chunk "ok" and the closing chunk of size 0. What follows
        // are trailers, about a million bytes of them, so the limit of 300000 bytes for headers
        // has to count these too.
        return "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n2\r\nok\r\n0\r\n" + trailers + "\r\n";
    });
    HttpCall call("GET", server.Url("/"));
    Finish(call);
    EXPECT_EQ(call.State(), HttpState::Error);
    EXPECT_EQ(call.Failure(), "the reply's headers are longer than 300000 bytes");
}

TEST_F(Http, StreamsInFragmentsAndSaysSoOnceMoreAtTheEnd) {
    std::string body(25'000, 'a');
    // The bytes count upward and wrap around, so a lost or repeated byte would show in the
    // comparison below.
    std::iota(body.begin(), body.end(), char(0));
    TestServer server([&](const std::string&) { return HttpAnswer("206 Partial Content", {}, body); });
    HttpCall call("GET", server.Url("/bundle"));
    call.Streaming = true;
    call.FragmentBytes = 10'240;
    Finish(call);

    // 25000 bytes in pieces of 10240 give two full fragments and a last one of 4520.
    ASSERT_EQ(Heard.Fragments.size(), 3u);
    EXPECT_EQ(Heard.Fragments[0].size(), 10'240u);
    EXPECT_EQ(Heard.Fragments[0] + Heard.Fragments[1] + Heard.Fragments[2], body);
    // Several fragments may be waiting when the listener is called, so the number of events is not
    // fixed. At least one comes while the body streams and one at the end.
    EXPECT_GE(Heard.States.size(), 2u);
    EXPECT_EQ(Heard.States.front(), HttpState::Processing);
    EXPECT_EQ(Heard.States.back(), HttpState::Finished);
    EXPECT_THAT(Heard.HadReply, testing::Each(true));
}

TEST_F(Http, ATransferPausesWhileMuchIsWaiting) {
    std::string body;
    body.resize(20'000'000, 'x');
    TestServer server([&](const std::string&) { return HttpAnswer("200 OK", {}, body); });
    CurlTransport network;
    HttpTransport::Use(network);
    // The exchange is started directly on the transport, without a call or a listener, so nothing
    // takes its fragments until the test does. It fills up and has to pause.
    const auto slow = std::make_shared<HttpExchange>(
        HttpRequest{.Method = "GET", .Url = server.Url("/"), .Streaming = true}, Listener<>());
    network.Start(slow);
    RunUntil([&] { return slow->IsFull(); });
    HttpCall other("GET", server.Url("/"));  // the transport has much time for the first one meanwhile
    other.Streaming = true;
    // Both requests share one transport, so this shows that a paused transfer does not hold up
    // another.
    Finish(other);
    EXPECT_EQ(other.State(), HttpState::Finished);

    std::size_t received = 0;
    RunUntil([&] {
        // The state is read before the fragments are taken. In the other order the last fragments
        // could arrive between the two steps, and the loop would end without them.
        const bool isOver = slow->State() == HttpState::Finished;
        std::size_t waiting = 0;
        for (const std::string& fragment : slow->Take().Fragments) waiting += fragment.size();
        EXPECT_LT(waiting, 5'000'000);
        // Reports the bytes as consumed, which lets the paused transfer go on. Without it the
        // exchange would stay full and the loop would run into the time limit.
        slow->Used(waiting);
        received += waiting;
        return isOver;
    });
    EXPECT_EQ(received, body.size());
}

TEST_F(Http, AnUnfinishedBodyIsAFailureButItsFragmentsCount) {
    TestServer server([](const std::string&) {
        // The server promises 100 bytes, sends 9 and closes the connection.
        return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 100\r\n\r\nonly this";
    });
    HttpCall call("GET", server.Url("/"));
    call.Streaming = true;
    Finish(call);
    EXPECT_THAT(Heard.States, ElementsAre(HttpState::Processing, HttpState::Error));
    EXPECT_THAT(Heard.Fragments, ElementsAre("only this"));
    // The reply can be read while the body streams, but is gone once the call has failed. The
    // fragment delivered before that stays with the listener.
    EXPECT_THAT(Heard.HadReply, ElementsAre(true, false));
    EXPECT_NE(call.Failure(), "");
}

TEST_F(Http, TimesOutWhileConnectingOrWaiting) {
    // An empty answer means that the server accepts the request and then says nothing, without
    // closing.
    TestServer silent([](const std::string&) { return ""; });
    HttpCall waiting("GET", silent.Url("/"));
    waiting.TotalSeconds = EnoughToConnect;
    Finish(waiting);
    EXPECT_EQ(waiting.State(), HttpState::TimedOut);
    EXPECT_EQ(waiting.Reply(), nullptr);
    Heard.Ended = false, Heard.States.clear();

    // Cutting off the first four characters, "http", leaves "://" and the rest, so the same silent
    // server is addressed with https. The handshake belongs to connecting, so ConnectSeconds
    // applies and not TotalSeconds.
    HttpCall connecting("GET", "https" + silent.Url("/").substr(4));  // the TLS handshake is never answered
    connecting.ConnectSeconds = 0.05f;
    Finish(connecting);
    EXPECT_EQ(connecting.State(), HttpState::ConnectTimedOut);
}

TEST_F(Http, ANameWithoutAnAnswerHoldsUpNeitherOtherRequestsNorTheEnd) {
    TestServer server([](const std::string&) { return HttpAnswer("200 OK"); });
    const SilentLookups tunnel;
    // Held in an optional so that the test can destroy the transport at a chosen moment, while
    // lookups are still waiting.
    std::optional<CurlTransport> network(std::in_place);
    HttpTransport::Use(*network);
    HttpCall lost("GET", std::string("https://") + SilentLookups::Host);
    lost.ConnectSeconds = 0.05f;
    Finish(lost);
    EXPECT_EQ(lost.State(), HttpState::ConnectTimedOut);
    Heard.Ended = false;
    HttpCall other("GET", server.Url("/"));
    Heard.States.clear();
    Finish(other);
    EXPECT_EQ(other.State(), HttpState::Finished);

    HttpCall last("GET", std::string("https://") + SilentLookups::Host);
    last.Send({});
    // The lookup of the first call is still unanswered although that call has timed out, so
    // together with this one there are two. Waiting for both makes sure that the second has begun
    // before the transport goes.
    tunnel.Await(2);
    network.reset();
    // Both lookups are still waiting after the reset, so destroying the transport did not wait for
    // them.
    EXPECT_EQ(tunnel.Waiting(), 2);
}

TEST_F(Http, AnAbortIsReportedLaterAndOnce) {
    TestServer silent([](const std::string&) { return ""; });
    HttpCall call("GET", silent.Url("/"));
    call.Send(Bind<&Witness::Hear>(Heard));
    call.Abort();
    call.Abort();
    EXPECT_TRUE(Heard.States.empty()) << "never inside Abort";
    // The state changes at once, while the listener hears of it only when posted work runs.
    EXPECT_EQ(call.State(), HttpState::Aborted);
    RunUntil([&] { return Heard.Ended; });
    // Aborting a call that has ended must not add another event.
    call.Abort();
    MainThread::RunPosted();
    EXPECT_THAT(Heard.States, ElementsAre(HttpState::Aborted));
}

TEST_F(Http, AListenerMayAbortWhileTheBodyStreams) {
    TestServer server([](const std::string&) { return HttpAnswer("500 Oops", {}, std::string(100, 'x')); });
    HttpCall call("GET", server.Url("/"));
    call.Streaming = true;
    // With 100 bytes in pieces of 10 there is more to come when the listener aborts at its first
    // event. Exactly one further event follows, which reports the abort, and by then the reply is
    // gone.
    call.FragmentBytes = 10;
    Heard.AbortAtOnce = true;
    Finish(call);
    EXPECT_EQ(Heard.States.size(), 2u);
    EXPECT_EQ(Heard.States.back(), HttpState::Aborted);
    EXPECT_EQ(Heard.HadReply.back(), false);
}

TEST_F(Http, FollowsRedirectsAsLongAsTheyAreFew) {
    std::vector<std::string> requests;
    TestServer server([&](const std::string& text) {
        requests.push_back(text.substr(0, text.find(" HTTP")));
        // A 307 keeps the method and the body, so the POST goes to /again over and over. The 302
        // below turns the POST into a GET.
        if (text.find("/again") != std::string::npos)
            return HttpAnswer("307 Again", "Location: /again\r\n", "elsewhere");
        if (text.find("/end") != std::string::npos) return HttpAnswer("200 OK", {}, "here");
        return HttpAnswer("302 Found", "Location: /end\r\n", "elsewhere");
    });
    HttpCall call("POST", server.Url("/start"));
    call.SetBody("x");
    call.Streaming = true;
    Finish(call);
    EXPECT_THAT(requests, ElementsAre("POST /start", "GET /end"));
    // The bodies of the redirects say "elsewhere" and must not reach the listener, even when
    // streaming.
    EXPECT_THAT(Heard.Fragments, ElementsAre("here"));
    Heard.Ended = false, Heard.States.clear(), requests.clear();

    HttpCall endless("POST", server.Url("/again"));
    Finish(endless);
    EXPECT_EQ(endless.State(), HttpState::Error);
    // The first request and five redirects make six; the next redirect ends the call with an
    // error.
    EXPECT_THAT(requests, testing::AllOf(testing::SizeIs(6), testing::Each("POST /again")));
}

// A line that begins with a space continues the header before it.
TEST_F(Http, AReplyThatContinuesTheOneBeforeIsRefused) {
    // The first header line of the second reply begins with a space. If header lines were kept
    // across the redirect, it would be joined to the Location of the reply before.
    TestServer server([](const std::string& text) {
        const bool isFirst = text.find("/start") != std::string::npos;
        return isFirst ? HttpAnswer("302 Found", "Location: /end\r\n")
                       : HttpAnswer("200 OK", " continues: nothing\r\n", "here");
    });
    HttpCall call("GET", server.Url("/start"));
    Finish(call);
    EXPECT_EQ(call.State(), HttpState::Error);
    EXPECT_NE(call.Failure(), "");
}

TEST_F(Http, ARedirectTakesNoSecretElsewhere) {
    std::string elsewhere;
    TestServer stranger([&](const std::string& text) {
        elsewhere = text;
        return HttpAnswer("200 OK");
    });
    TestServer server([&](const std::string& text) {
        const std::string status = text.find("/again") != std::string::npos ? "307 Again" : "302 Found";
        return HttpAnswer(status, "Location: " + stranger.Url("/") + "\r\n");
    });
    // Sends a POST with private headers, a range and a body to a server that redirects to the
    // other one, and returns how it ended. Afterwards, elsewhere holds what the second server
    // received, or nothing if it was not asked.
    const auto send = [&](const std::string& path) {
        Heard.Ended = false, elsewhere.clear();
        HttpCall call("POST", server.Url(path));
        for (const char* name : {"x-token", "Authorization"}) call.SetHeader(name, "51015");
        call.SetRange(0, 9);
        call.SetBody("my password");
        Finish(call);
        Heard.States.clear();
        return call.State();
    };
    // The 302 turns the request into a GET, which needs no body, so it may go on. The range goes
    // along, but the caller's own headers are left behind, the unknown x-token as well as
    // Authorization.
    EXPECT_EQ(send("/"), HttpState::Finished);
    EXPECT_TRUE(elsewhere.starts_with("GET / ")) << elsewhere;
    EXPECT_THAT(elsewhere, testing::AllOf(HasSubstr("bytes=0-9"), Not(HasSubstr("51015")), Not(HasSubstr("password"))));
    EXPECT_EQ(send("/again"), HttpState::Error);
    EXPECT_EQ(elsewhere, "") << "the body would have to go along";
}

TEST_F(Http, RefusesUnsafeAddressesAndHeaders) {
    const struct {
        const char *Url, *From;
        bool Allowed;
    } cases[] = {
        {"https://example.com/a", "", true},
        {"http://example.com/a", "", false},
        {"http://127.0.0.1:8080/", "", true},
        {"http://localhost/", "", true},
        {"http://[::1]:80/", "", true},
        {"http://127.0.0.1.example.com/", "", false},
        {"http://localhost@example.com/", "", false},
        {"http://localhost/", "https://example.com/", false},
        {"https://example.com/", "http://localhost/", true},
        {"file:///etc/passwd", "https://example.com/", false},
        {"ftp://localhost/", "", false},
        {"not an address", "", false},
        {"", "", false},
    };
    for (const auto& each : cases) EXPECT_EQ(WhyRefused(each.Url, each.From).empty(), each.Allowed) << each.Url;
}

TEST_F(Http, ChecksCertificatesAndStaysWithHttps) {
    TestServer plain([](const std::string&) { return HttpAnswer("200 OK"); });
    TestServer secure(
        [&](const std::string& text) {
            if (text.starts_with("GET /down")) return HttpAnswer("302 Found", "Location: " + plain.Url("/") + "\r\n");
            return HttpAnswer("200 OK", {}, "secret");
        },
        true);
    // The default transport does not know the test server's certificate, so the call must fail
    // before it gets a reply.
    HttpCall stranger("GET", secure.Url("/"));
    Finish(stranger);
    EXPECT_EQ(stranger.State(), HttpState::Error);
    EXPECT_THAT(stranger.Failure(), HasSubstr("certificate"));

    // This transport is given the server's certificate, so "/" now succeeds. "/down" still fails,
    // because it leads from https to plain http.
    CurlTransport trusting(secure.Certificate());
    HttpTransport::Use(trusting);
    for (const char* path : {"/", "/down"}) {
        Heard.Ended = false, Heard.States.clear();
        HttpCall call("GET", secure.Url(path));
        Finish(call);
        EXPECT_EQ(call.State(), path == std::string("/") ? HttpState::Finished : HttpState::Error) << call.Failure();
    }
    // The redirect is refused before a connection is opened, so the plain server sees nothing.
    EXPECT_EQ(plain.Connections(), 0);
}

// The address is taken by value because the coroutine outlives the expression that calls it, and a
// reference to a temporary string would dangle after the first wait.
Pending<std::string> Play(std::string url) {  // waits for several replies in turn
    HttpRequest request{.Method = "POST", .Url = std::move(url), .Body = "x"};
    std::string heard;
    for (const char* what : {"fine", "silent", "broken"}) {
        request.SetHeader("x-what", what);
        request.TotalSeconds = what == std::string("silent") ? EnoughToConnect : 20;
        const HttpResult result = co_await HttpSend(request);
        // Writes the state's number, the body, and an exclamation mark if there is a failure text,
        // so one string shows how all three requests ended.
        heard += std::to_string(int(result.State)) + result.Reply.Body + (result.Failure.empty() ? " " : "! ");
    }
    co_return heard;
}

TEST_F(Http, HttpSendReportsHowTheRequestEnded) {
    TestServer server([&](const std::string& text) {
        if (text.find("silent") != std::string::npos) return std::string();
        if (text.find("fine") != std::string::npos) return HttpAnswer("500 Oops", {}, "ends");
        // Three of nine promised bytes arrive before the connection closes. The result is an error
        // with an empty body, so "cut" does not appear in the expected text.
        return std::string("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 9\r\n\r\ncut");
    });
    const Pending<std::string> played = Play(server.Url("/"));
    RunUntil([&] { return played.Done(); });
    const auto name = [](HttpState state) { return std::to_string(int(state)); };
    // A status of 500 still counts as finished and keeps its body. A timeout is told by its state
    // alone, without a failure text, hence no exclamation mark.
    EXPECT_EQ(played.Value(),
              name(HttpState::Finished) + "ends " + name(HttpState::TimedOut) + " " + name(HttpState::Error) + "! ");
}

TEST_F(Http, ADestroyedCallReportsNothing) {
    RecordingTransport network;
    HttpTransport::Use(network);
    std::optional<HttpCall> call(std::in_place, "GET", "https://example.com");
    call->Send(Bind<&Witness::Hear>(Heard));
    // The call goes away after Send but before posted work runs, so an event still on its way must
    // not reach the listener.
    call.reset();
    MainThread::RunPosted();
    EXPECT_TRUE(Heard.States.empty());
}

}  // namespace

}  // namespace Ashvane::Engine
