#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/net/SocketPacket.h"

namespace Ashvane::Engine {

// A connection shared by the main thread, which opened it, and the transport, which may use any thread.
class SocketExchange {
public:
    SocketExchange(std::string url, Listener<> hear) : Url(std::move(url)), m_Hear(std::move(hear)) {}

    const std::string Url;  // including the query

    // For the transport, in this order: open, any number of packets, end. It may end without having been open.
    void Open();
    void Receive(SocketPacket packet);
    void End(std::string reason);
    std::vector<SocketPacket> TakeSent();
    bool GivenUp() const;  // the caller has closed the connection
    // `wake` is called, on any thread, when there are packets to send or the caller has closed the connection
    void WakeBy(std::function<void()> wake);

    // For the caller, whose listener is called in the completions step when there is news.
    struct News {
        bool Opened = false, Ended = false;
        std::vector<SocketPacket> Packets;
        std::string Reason;  // why the connection ended
    };
    News Take();
    void Send(SocketPacket packet);
    void GiveUp();  // the listener is not called from here on

private:
    void Post();  // call with the lock held, like the next one

    mutable std::mutex m_Lock;
    Listener<> m_Hear;
    std::function<void()> m_Wake;
    std::vector<SocketPacket> m_Sent;
    News m_News;
    bool m_Posted = false, m_GivenUp = false;
};

}  // namespace Ashvane::Engine
