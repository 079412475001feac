#pragma once

#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/net/HttpMessages.h"

namespace Ashvane::Engine {

// A request shared by the main thread, which made it, and the transport, which may use any thread.
class HttpExchange {
public:
    HttpExchange(HttpRequest request, Listener<> hear);

    const HttpRequest Request;  // includes the default User-Agent

    // For the transport, in this order: begin, head, body in any number of pieces, end.
    void Begin();
    void ReceiveHead(int status, HttpHeaders headers);
    [[nodiscard]] bool ReceiveBody(std::string_view bytes);  // false: longer than MostBytes; the exchange has ended
    void End(HttpState state, std::string failure = {});     // does nothing after the first call
    bool GivenUp() const;                                    // the caller has aborted the request
    bool IsFull() const;  // when streaming: much is waiting for the caller, so the transport should receive no more now

    // For the caller, whose listener is called in the completions step when there is news.
    struct News {
        std::unique_ptr<HttpReply> Reply;    // when the head has arrived
        std::vector<std::string> Fragments;  // only when streaming
        std::string Body;                    // the whole body at the end, when not streaming
        std::string Failure;
        HttpState State = HttpState::Queued;
    };
    News Take();
    void Used(std::size_t bytes);  // when streaming: the caller doesn't keep so much of the body any more
    HttpState State() const;
    void GiveUp();                         // the listener is not called from here on
    bool WaitForEnd(float seconds) const;  // for callers without a listener; false after a time-out

private:
    static constexpr std::size_t MostUnused = 4'000'000;

    void ReceiveFragments(std::string_view bytes);  // call with m_Lock held, like Post and Ended
    void Post();
    bool Ended() const { return m_State != HttpState::Queued && m_State != HttpState::Processing; }

    mutable std::mutex m_Lock;
    mutable std::condition_variable m_End;
    Listener<> m_Hear;
    News m_News;
    std::string m_Rest;          // when streaming: bytes that don't fill a fragment yet
    std::size_t m_Received = 0;  // when streaming: bytes of the body
    std::size_t m_Used = 0;
    HttpState m_State = HttpState::Queued;
    bool m_Posted = false, m_GivenUp = false;
};

}  // namespace Ashvane::Engine
