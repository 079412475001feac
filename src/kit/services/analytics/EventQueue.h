#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "kit/services/Fwd.h"

namespace Halvexkit {

// The analytics events that wait for their upload, oldest first. Thread-safe.
class EventQueue {
public:
    static constexpr std::size_t MaxQueueSize = 4096;

    void Add(Network::API::Protocol::BiEvent&& event);                    // a full queue drops its oldest event
    std::shared_ptr<const Network::API::Protocol::BiEvent> TakeOldest();  // none from an empty queue
    bool Empty() const;

    // The queue for storing: one batch in Base64. None for an empty queue.
    std::optional<std::string> Written() const;
    void Load(const std::string& written);  // appends the events; throws when the text can't be read

private:
    mutable std::mutex m_Lock;
    // The events never change, so copies of the list can share them.
    std::deque<std::shared_ptr<const Network::API::Protocol::BiEvent>> m_Events;
};

}  // namespace Halvexkit
