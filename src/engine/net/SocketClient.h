#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Tracked.h"
#include "engine/net/SocketPacket.h"

namespace Ashvane::Engine {

class SocketExchange;

// A Socket.IO connection (protocol 5, WebSocket only, root namespace), over which a server speaks unasked. The rules
// for addresses are those of `HttpCall`.
//
// Every handler runs in the completions step of a frame. After `Close`, or once the client is gone, not one of them
// does. Nothing is opened again by itself.
class SocketClient : public Tracked {
public:
    // The address with its path, such as "https://example.com/socket.io/". The query keeps its order and is encoded
    // here.
    SocketClient(std::string url, std::vector<std::pair<std::string, std::string>> query);
    ~SocketClient() override;
    SocketClient(const SocketClient&) = delete;
    SocketClient& operator=(const SocketClient&) = delete;

    void Open();  // anew, when it is open
    void Close();
    bool IsOpen() const { return m_IsOpen; }

    Event<> Connected;
    Event<> Disconnected;              // it was open, and the server or the network has ended it
    Event<const std::string&> Failed;  // it couldn't be opened: why
    Event<const std::string&, const SocketValues&> Received;

    // Nothing while it isn't open. The listener hears the server's answer, if there is one.
    void Emit(std::string event, SocketValues values, Listener<const SocketValues&> acknowledged = {});

private:
    void Hear();
    void Handle(const SocketPacket& packet);
    void HearEnd(const std::string& reason);

    const std::string m_Url;
    std::shared_ptr<SocketExchange> m_Exchange;  // none while it is closed
    bool m_IsOpen = false;
    std::int64_t m_LastNumber = 0;
    std::map<std::int64_t, Listener<const SocketValues&>> m_Unanswered;  // by the event's number
};

}  // namespace Ashvane::Engine
