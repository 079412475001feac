#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/net/SocketPacket.h"
#include "engine/net/WebSocket.h"

namespace Ashvane::Engine {

class SocketExchange;

// Speaks Engine.IO 4 over a WebSocket, for one exchange. Lives on the sockets' thread, as long as something is under
// way.
class SocketLine : public std::enable_shared_from_this<SocketLine> {
public:
    SocketLine(std::shared_ptr<SocketExchange> exchange, std::shared_ptr<WebSocket> socket);
    ~SocketLine();

    void Begin(const UrlParts& place);

private:
    // Calls the next step, or ends with the failure.
    WebSocket::Then Then(void (SocketLine::*step)());

    void Read();
    void TakeMessage(const WebSocket::Message& message);
    void TakeText(const std::string& message);
    void Agree(const std::string& terms);
    void Deliver(std::optional<SocketPacket> packet);

    void Wake();  // the exchange has something to send, or nobody hears any more
    void Send(WebSocket::Message message);
    void SendNext();
    void Sent();

    void Leave();  // after what is still to be sent
    void Hang();
    void End(std::string reason);

    const std::shared_ptr<SocketExchange> m_Exchange;
    const std::shared_ptr<WebSocket> m_Socket;
    SocketPacketReader m_Reader;
    std::deque<WebSocket::Message> m_Messages;  // to be sent; the first one is on its way
    std::vector<SocketPacket> m_Early;          // servers may speak before they have said yes
    bool m_IsOpen = false, m_Ended = false, m_Leaves = false;
};

}  // namespace Ashvane::Engine
