#include "engine/net/HttpExchange.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/base/Text.h"
#include "engine/loop/MainThread.h"
#include "engine/net/HeaderName.h"
#include "engine/net/HttpCall.h"

namespace Ashvane::Engine {

namespace {

HttpRequest WithUserAgent(HttpRequest request) {
    const auto named = [](const auto& header) { return SameHeader(header.first, "User-Agent"); };
    if (std::ranges::none_of(request.Headers, named)) request.SetHeader("User-Agent", UserAgent());
    return request;
}

}  // namespace

HttpExchange::HttpExchange(HttpRequest request, Listener<> hear)
    : Request(WithUserAgent(std::move(request))), m_Hear(std::move(hear)) {}

void HttpExchange::Begin() {
    std::lock_guard lock(m_Lock);
    m_State = HttpState::Processing;
}

void HttpExchange::ReceiveHead(int status, HttpHeaders headers) {
    for (auto& [name, value] : headers) name = ValidUtf8(name), value = ValidUtf8(value);
    std::lock_guard lock(m_Lock);
    m_News.Reply = std::make_unique<HttpReply>(HttpReply{status, {}, std::move(headers)});
}

bool HttpExchange::ReceiveBody(std::string_view bytes) {
    std::unique_lock lock(m_Lock);
    if (Request.Streaming) {
        ReceiveFragments(bytes);
        return true;
    }
    if (bytes.size() <= Request.MostBytes - m_News.Body.size()) {
        m_News.Body += bytes;
        return true;
    }
    lock.unlock();
    End(HttpState::Error, fmt::format("the reply is longer than {} bytes", Request.MostBytes));
    return false;
}

void HttpExchange::ReceiveFragments(std::string_view bytes) {
    const std::size_t whole = std::max<std::size_t>(Request.FragmentBytes, 1);
    m_Received += bytes.size();
    while (!bytes.empty()) {
        const std::string_view part = bytes.substr(0, whole - m_Rest.size());
        m_Rest += part;
        bytes.remove_prefix(part.size());
        if (m_Rest.size() < whole) return;
        m_News.Fragments.push_back(std::exchange(m_Rest, {}));
        Post();
    }
}

void HttpExchange::End(HttpState state, std::string failure) {
    std::lock_guard lock(m_Lock);
    if (Ended()) return;
    if (!m_Rest.empty()) m_News.Fragments.push_back(std::exchange(m_Rest, {}));
    m_State = state;
    m_News.Failure = std::move(failure);
    m_End.notify_all();
    Post();
}

void HttpExchange::Post() {
    if (m_GivenUp || m_Posted || !m_Hear) return;
    m_Posted = true;
    MainThread::Post(m_Hear);
}

bool HttpExchange::GivenUp() const {
    std::lock_guard lock(m_Lock);
    return m_GivenUp;
}

bool HttpExchange::IsFull() const {
    std::lock_guard lock(m_Lock);
    return m_Received - m_Used > std::max(MostUnused, Request.FragmentBytes);
}

void HttpExchange::Used(std::size_t bytes) {
    std::lock_guard lock(m_Lock);
    m_Used += bytes;
}

HttpExchange::News HttpExchange::Take() {
    std::lock_guard lock(m_Lock);
    m_Posted = false;
    m_News.State = m_State;
    return std::exchange(m_News, {});
}

HttpState HttpExchange::State() const {
    std::lock_guard lock(m_Lock);
    return m_State;
}

void HttpExchange::GiveUp() {
    std::lock_guard lock(m_Lock);
    m_GivenUp = true;
}

bool HttpExchange::WaitForEnd(float seconds) const {
    std::unique_lock lock(m_Lock);
    return m_End.wait_for(lock, std::chrono::duration<float>(seconds), [&] { return Ended(); });
}

}  // namespace Ashvane::Engine
