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

// Engine.IO 4 over a WebSocket, for one exchange. Used only on the sockets' thread. Pending operations keep it alive.
class SocketLine : public std::enable_shared_from_this<SocketLine> {
public:
    SocketLine(std::shared_ptr<SocketExchange> exchange, std::shared_ptr<WebSocket> socket);
    ~SocketLine();

    void Begin(const UrlParts& place);

private:
    // A callback that goes on with `step`, or ends the connection on a failure.
    WebSocket::Then Then(void (SocketLine::*step)());

    void Read();
    void TakeMessage(const WebSocket::Message& message);
    void TakeText(const std::string& message);
    void Agree(const std::string& terms);
    void Deliver(std::optional<SocketPacket> packet);

    void Wake();  // sends the exchange's packets, and leaves when the caller has closed the connection
    void Send(WebSocket::Message message);
    void SendNext();
    void Sent();

    void Leave();  // closes after the remaining messages were sent
    void Hang();
    void End(std::string reason);

    const std::shared_ptr<SocketExchange> m_Exchange;
    const std::shared_ptr<WebSocket> m_Socket;
    SocketPacketReader m_Reader;
    std::deque<WebSocket::Message> m_Messages;  // messages to send; the first one is being sent
    std::size_t m_WaitingBytes = 0;             // size of these messages
    std::vector<SocketPacket> m_Early;          // packets that came before the server accepted the connection
    std::size_t m_EarlyBytes = 0;               // size of all messages until then, with what they take as packets
    bool m_IsOpen = false, m_Ended = false, m_Leaves = false;
};

}  // namespace Ashvane::Engine
