#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/net/SocketPacket.h"

namespace Ashvane::Engine {

// One connection between the main thread, which opened it, and the transport, which may work on any thread.
class SocketExchange {
public:
    SocketExchange(std::string url, Listener<> hear) : Url(std::move(url)), m_Hear(std::move(hear)) {}

    const std::string Url;  // whole, query included

    // The transport's side: open, any number of packets, end. It may end without having been open.
    void Open();
    void Receive(SocketPacket packet);
    void End(std::string reason);
    std::vector<SocketPacket> TakeSent();
    bool GivenUp() const;                     // nobody hears any more: to be closed
    void WakeBy(std::function<void()> wake);  // called on any thread when either of the above has changed

    // The caller's side, told by its listener in the completions step.
    struct News {
        bool Opened = false, Ended = false;
        std::vector<SocketPacket> Packets;
        std::string Reason;  // of the end
    };
    News Take();
    void Send(SocketPacket packet);
    void GiveUp();  // the listener is not called from here on

private:
    void Post();  // with the lock held, as the next one

    mutable std::mutex m_Lock;
    Listener<> m_Hear;
    std::function<void()> m_Wake;
    std::vector<SocketPacket> m_Sent;
    News m_News;
    bool m_Posted = false, m_GivenUp = false;
};

}  // namespace Ashvane::Engine
