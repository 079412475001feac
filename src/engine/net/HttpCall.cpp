#include "engine/net/HttpCall.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/loop/MainThread.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

namespace {

struct Agent {
    std::string Name = "Ashvane";
};

}  // namespace

HttpCall::HttpCall(std::string method, std::string url) {
    m_Request.Method = std::move(method);
    m_Request.Url = std::move(url);
}

HttpCall::~HttpCall() {
    if (m_Exchange != nullptr) m_Exchange->GiveUp();
}

void HttpCall::SetRange(std::int64_t first, std::int64_t last) {
    SetHeader("Range", fmt::format("bytes={}-{}", first, last));
}

void HttpCall::Send(Listener<HttpCall&> progress) {
    if (m_Exchange != nullptr) throw Error("a request is sent once");
    m_Request.ConnectSeconds = ConnectSeconds;
    m_Request.TotalSeconds = TotalSeconds;
    m_Request.KeepAlive = KeepAlive;
    m_Request.Streaming = Streaming;
    m_Request.MostBytes = MostBytes;
    m_Request.FragmentBytes = FragmentBytes;
    m_Progress = std::move(progress);
    m_Exchange = std::make_shared<HttpExchange>(std::move(m_Request), Bind<&HttpCall::Hear>(*this));
    HttpTransport::Current().Start(m_Exchange);
}

void HttpCall::Abort() {
    if (m_Exchange == nullptr || m_Ended || m_State == HttpState::Aborted) return;
    m_Exchange->GiveUp();
    m_State = HttpState::Aborted;
    MainThread::Post(Bind<&HttpCall::Hear>(*this));
}

HttpState HttpCall::State() const {
    if (m_Exchange == nullptr || m_Ended || m_State == HttpState::Aborted) return m_State;
    return m_Exchange->State() == HttpState::Queued ? HttpState::Queued : HttpState::Processing;
}

std::vector<std::string> HttpCall::TakeFragments() {
    std::size_t bytes = 0;
    for (const std::string& fragment : m_Fragments) bytes += fragment.size();
    if (bytes > 0) m_Exchange->Used(bytes);
    return std::exchange(m_Fragments, {});
}

void HttpCall::Hear() {
    if (m_Ended) return;
    HttpExchange::News news = m_Exchange->Take();
    const bool aborted = m_State == HttpState::Aborted;
    if (!aborted) {
        if (news.Reply != nullptr) m_Reply = std::move(news.Reply);
        if (!news.Fragments.empty()) {
            std::ranges::move(news.Fragments, std::back_inserter(m_Fragments));
            const Ref<HttpCall> self = this;
            const Listener<HttpCall&> progress = m_Progress;
            Guard::Run([&] { progress(*this); });
            if (!self || m_State == HttpState::Aborted) return;  // the abort is reported by a call of its own
        }
        if (news.State == HttpState::Queued || news.State == HttpState::Processing) return;
        m_State = news.State;
        m_Failure = std::move(news.Failure);
    }
    m_Ended = true;
    if (m_State != HttpState::Finished) m_Reply.reset();
    if (m_Reply != nullptr) m_Reply->Body = std::move(news.Body);
    const Listener<HttpCall&> progress = std::exchange(m_Progress, {});
    progress(*this);  // must be last, since the listener may destroy this call
}

void SetUserAgent(std::string name) { PerWorld<Agent>().Name = std::move(name); }

std::string UserAgent() { return PerWorld<Agent>().Name; }

}  // namespace Ashvane::Engine
