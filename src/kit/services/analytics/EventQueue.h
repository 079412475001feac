#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "kit/services/Fwd.h"

namespace Halvexkit {

// The analytics events that wait for their upload, oldest first. Any thread may call.
class EventQueue {
public:
    static constexpr std::size_t MaxQueueSize = 4096;

    void Add(Network::API::Protocol::BiEvent&& event);                    // a full queue loses its oldest one
    std::shared_ptr<const Network::API::Protocol::BiEvent> TakeOldest();  // none when it is empty
    bool Empty() const;

    // The stored form: Base64 of one batch. None when it is empty.
    std::optional<std::string> Written() const;
    void Load(const std::string& written);  // appends; throws when it can't be read

private:
    mutable std::mutex m_Lock;
    std::deque<std::shared_ptr<const Network::API::Protocol::BiEvent>>
        m_Events;  // never changed, so they can be shared
};

}  // namespace Halvexkit
