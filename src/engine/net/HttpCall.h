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

// One request, sent once. Destroying it aborts the request without calling the listener, so keep it until the end.
//
// No retries, cache, compression or cookies; only a GET or HEAD is sent again when a kept connection turns out to be
// dead. Up to 5 redirects are followed, never from https to http. After a redirect to another scheme, host or port, the
// body and headers that may hold secrets aren't sent. Certificates are checked; plain http is only allowed to the own
// machine.
class HttpCall : public Tracked {
public:
    HttpCall(std::string method, std::string url);
    ~HttpCall() override;
    HttpCall(const HttpCall&) = delete;
    HttpCall& operator=(const HttpCall&) = delete;

    void SetHeader(std::string name, std::string value) { m_Request.SetHeader(std::move(name), std::move(value)); }
    void SetBody(std::string body) { m_Request.Body = std::move(body); }
    void SetRange(std::int64_t first, std::int64_t last);  // in bytes, both inclusive
    float ConnectSeconds = 20, TotalSeconds = 60;          // real time from Send
    bool Streaming = false, KeepAlive = true;
    std::size_t MostBytes = HttpRequest().MostBytes;  // longest body when not streaming
    std::size_t FragmentBytes = 1 << 20;

    // The listener runs in the completions step of a later frame: once at the end; when streaming, also once for each
    // batch of fragments before.
    void Send(Listener<HttpCall&> progress);
    void Abort();  // does nothing when the request has ended

    HttpState State() const;
    // Gives nullptr until a reply has come, and after a failure, an abort or a time-out.
    const HttpReply* Reply() const { return m_Reply.get(); }
    std::string Failure() const { return m_Failure; }
    // The fragments since the last call; removes them. While 4 MB are waiting here, the transfer pauses.
    std::vector<std::string> TakeFragments();
    bool StreamEnded() const { return m_Ended; }

private:
    void Hear();

    HttpRequest m_Request;
    Listener<HttpCall&> m_Progress;
    std::shared_ptr<HttpExchange> m_Exchange;  // nullptr before Send
    HttpState m_State = HttpState::Initial;
    std::unique_ptr<HttpReply> m_Reply;
    std::vector<std::string> m_Fragments;
    std::string m_Failure;
    bool m_Ended = false;
};

// Sends a request and gives its result. The Pending never fails: the result says whether there is a reply.
//
//     const HttpResult result = co_await HttpSend(request);
//     co_yield Wait::For(sent);  // in a routine; then sent.Value()
Pending<HttpResult> HttpSend(HttpRequest request);

// Gives the whole reply, whatever its status. Also reads files: "file:///" with an absolute path, or just a path. Fails
// when there is no reply or no such file.
Pending<HttpReply> HttpGet(std::string urlOrPath);

// The same, but blocks until the reply has come, throws the failure and doesn't read files. For code that can't wait
// for a frame.
HttpReply HttpGetNow(const std::string& url, float totalSeconds);

void SetUserAgent(std::string name);  // for requests without a User-Agent header
std::string UserAgent();

}  // namespace Ashvane::Engine
