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

// One request between the main thread, which made it, and the transport, which may work on any thread.
class HttpExchange {
public:
    HttpExchange(HttpRequest request, Listener<> hear);

    const HttpRequest Request;  // names the game where the caller names nobody

    // The transport's side: begin, head, body in any number of pieces, end.
    void Begin();
    void ReceiveHead(int status, HttpHeaders headers);
    void ReceiveBody(std::string_view bytes);
    void End(HttpState state, std::string failure = {});
    bool GivenUp() const;  // nobody waits any more

    // The caller's side, told by its listener in the completions step.
    struct News {
        std::unique_ptr<HttpReply> Reply;    // when its head came
        std::vector<std::string> Fragments;  // when streaming
        std::string Body;                    // at the end, when not
        std::string Failure;
        HttpState State = HttpState::Queued;
    };
    News Take();
    HttpState State() const;
    void GiveUp();                         // the listener is not called from here on
    bool WaitForEnd(float seconds) const;  // for callers without a listener; false when the time is over

private:
    void Post();  // with the lock held, as the next one
    bool Ended() const { return m_State != HttpState::Queued && m_State != HttpState::Processing; }

    mutable std::mutex m_Lock;
    mutable std::condition_variable m_End;
    Listener<> m_Hear;
    News m_News;
    std::string m_Rest;  // of a stream: less than a fragment
    HttpState m_State = HttpState::Queued;
    bool m_Posted = false, m_GivenUp = false;
};

}  // namespace Ashvane::Engine
