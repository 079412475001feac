#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/base/Tracked.h"
#include "engine/loop/Pending.h"
#include "engine/net/HttpMessages.h"

namespace Ashvane::Engine {

class HttpExchange;

// One request, sent once. Its owner keeps it until the end: with it ends the request, and nobody hears of it any more.
//
// Nothing is tried again, cached or packed, and there are no cookies. Up to 5 redirects are followed, never from https
// to http. Whoever a redirect leads to gets neither the body nor headers that may hold a secret, unless scheme, host
// and port are the same. Certificates are checked; plain http goes to the own machine only.
class HttpCall : public Tracked {
public:
    HttpCall(std::string method, std::string url);
    ~HttpCall() override;
    HttpCall(const HttpCall&) = delete;
    HttpCall& operator=(const HttpCall&) = delete;

    void SetHeader(std::string name, std::string value) { m_Request.SetHeader(std::move(name), std::move(value)); }
    void SetBody(std::string body) { m_Request.Body = std::move(body); }
    void SetRange(std::int64_t first, std::int64_t last);  // bytes, both included
    float ConnectSeconds = 20, TotalSeconds = 60;          // real time from Send
    bool Streaming = false, KeepAlive = true;
    std::size_t FragmentBytes = 1 << 20;

    // The listener runs in the completions step of a later frame: once at the end; when streaming, also once for each
    // batch of fragments before.
    void Send(Listener<HttpCall&> progress);
    void Abort();  // nothing when it has ended

    HttpState State() const;
    const HttpReply* Reply() const { return m_Reply.get(); }  // none after a failure, an abort or a time-out
    std::string Failure() const { return m_Failure; }
    std::vector<std::string> TakeFragments();  // what came since the last time
    bool StreamEnded() const { return m_Ended; }

private:
    void Hear();

    HttpRequest m_Request;
    Listener<HttpCall&> m_Progress;
    std::shared_ptr<HttpExchange> m_Exchange;  // none before Send
    HttpState m_State = HttpState::Initial;
    std::unique_ptr<HttpReply> m_Reply;
    std::vector<std::string> m_Fragments;
    std::string m_Failure;
    bool m_Ended = false;
};

// The same for those who only want to know how it ended. Never fails: the result says whether there is a reply.
//
//     const HttpResult result = co_await HttpSend(request);
//     co_yield Wait::For(sent);  // in a routine; then sent.Value()
Pending<HttpResult> HttpSend(HttpRequest request);

// The whole reply, whatever its status. Also reads files: "file:///" and an absolute path, or a bare path.
// Fails when there is no reply or no such file.
Pending<HttpReply> HttpGet(std::string urlOrPath);

// The same, without files, for those who can't wait for a frame: blocks its caller, and throws the failure.
HttpReply HttpGetNow(const std::string& url, float totalSeconds);

void SetUserAgent(std::string name);  // of requests that don't name one themselves
std::string UserAgent();

}  // namespace Ashvane::Engine
