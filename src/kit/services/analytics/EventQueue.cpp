#include "kit/services/analytics/EventQueue.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/codec/Base64.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

using namespace Network::API::Protocol;

void EventQueue::Add(BiEvent&& event) {
    auto kept = std::make_shared<const BiEvent>(std::move(event));
    std::lock_guard lock(m_Lock);
    while (m_Events.size() >= MaxQueueSize) {
        DebugUtil::LogWarning("local bi queue full, removing old events");
        m_Events.pop_front();
    }
    m_Events.push_back(std::move(kept));
}

EventQueue::Batch EventQueue::Begin(std::size_t size) {
    std::lock_guard lock(m_Lock);
    const auto end = m_Events.begin() + std::ptrdiff_t(std::min(size, m_Events.size()));
    m_Batches.push_back(std::make_shared<const Events>(m_Events.begin(), end));
    m_Events.erase(m_Events.begin(), end);
    return m_Batches.back();
}

void EventQueue::End(const Batch& batch) {
    std::lock_guard lock(m_Lock);
    std::erase(m_Batches, batch);
}

bool EventQueue::Empty() const {
    std::lock_guard lock(m_Lock);
    return m_Events.empty();
}

std::optional<std::string> EventQueue::Written() const {
    Events events;
    {
        std::lock_guard lock(m_Lock);
        for (const Batch& batch : m_Batches) events.insert(events.end(), batch->begin(), batch->end());
        events.insert(events.end(), m_Events.begin(), m_Events.end());
    }
    if (events.empty()) return std::nullopt;
    CSendEvents all;
    for (const auto& event : events) *all.add_bi_events() = *event;
    return Engine::Codec::ToBase64(Encode(all));
}

void EventQueue::Load(const std::string& written) {
    const std::optional<std::string> bytes = Engine::Codec::FromBase64(written);
    const std::optional<CSendEvents> batch = bytes ? Parse<CSendEvents>(*bytes) : std::nullopt;
    if (!batch) throw Engine::Error("the stored analytics events can't be read");
    std::lock_guard lock(m_Lock);
    for (const BiEvent& event : batch->bi_events()) m_Events.push_back(std::make_shared<const BiEvent>(event));
}

}  // namespace Halvexkit
