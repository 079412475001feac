#include "kit/services/analytics/EventQueue.h"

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

std::shared_ptr<const BiEvent> EventQueue::TakeOldest() {
    std::lock_guard lock(m_Lock);
    if (m_Events.empty()) return nullptr;
    const std::shared_ptr<const BiEvent> oldest = std::move(m_Events.front());
    m_Events.pop_front();
    return oldest;
}

bool EventQueue::Empty() const {
    std::lock_guard lock(m_Lock);
    return m_Events.empty();
}

std::optional<std::string> EventQueue::Written() const {
    const auto events = [this] {
        std::lock_guard lock(m_Lock);
        return m_Events;
    }();
    if (events.empty()) return std::nullopt;
    CSendEvents batch;
    for (const auto& event : events) *batch.add_bi_events() = *event;
    return Engine::Codec::ToBase64(Encode(batch));
}

void EventQueue::Load(const std::string& written) {
    const std::optional<std::string> bytes = Engine::Codec::FromBase64(written);
    const std::optional<CSendEvents> batch = bytes ? Parse<CSendEvents>(*bytes) : std::nullopt;
    if (!batch) throw Engine::Error("the stored analytics events can't be read");
    std::lock_guard lock(m_Lock);
    for (const BiEvent& event : batch->bi_events()) m_Events.push_back(std::make_shared<const BiEvent>(event));
}

}  // namespace Halvexkit
