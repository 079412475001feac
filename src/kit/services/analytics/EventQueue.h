#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "kit/services/Fwd.h"

namespace Halvexkit {

// The analytics events that wait for their upload, oldest first, and the batches that are being uploaded. Thread-safe.
class EventQueue {
public:
    using Events = std::deque<std::shared_ptr<const Network::API::Protocol::BiEvent>>;
    using Batch = std::shared_ptr<const Events>;

    static constexpr std::size_t MaxQueueSize = 4096;

    void Add(Network::API::Protocol::BiEvent&& event);  // a full queue drops its oldest event
    bool Empty() const;                                 // nothing waits

    Batch Begin(std::size_t size);  // takes the oldest events; they are stored until the call of `End`
    void End(const Batch& batch);   // the batch has been uploaded, or was given up

    // All events for storing: one message in Base64. None without events.
    std::optional<std::string> Written() const;
    void Load(const std::string& written);  // appends the events; throws when the text can't be read

private:
    mutable std::mutex m_Lock;
    Events m_Events;  // they never change, so copies of the list can share them
    std::vector<Batch> m_Batches;
};

}  // namespace Halvexkit
