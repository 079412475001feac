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

// A Socket.IO connection (protocol 5, WebSocket only, root namespace), over which a server can send events at any time.
// The rules for addresses are those of `HttpCall`.
//
// All handlers run in the completions step of a frame, and none after `Close` or the client's destruction. A lost
// connection isn't reopened automatically.
class SocketClient : public Tracked {
public:
    // `url` includes the path, such as "https://example.com/socket.io/". The query is percent-encoded here and keeps
    // its order.
    SocketClient(std::string url, std::vector<std::pair<std::string, std::string>> query);
    ~SocketClient() override;
    SocketClient(const SocketClient&) = delete;
    SocketClient& operator=(const SocketClient&) = delete;

    void Open();  // closes an open connection first
    void Close();
    bool IsOpen() const { return m_IsOpen; }

    Event<> Connected;
    Event<> Disconnected;              // the server or the network has ended an open connection
    Event<const std::string&> Failed;  // the connection couldn't be opened; with the reason
    Event<const std::string&, const SocketValues&> Received;

    // Does nothing while the connection isn't open. `acknowledged` gets the server's answer, if it sends one.
    void Emit(std::string event, SocketValues values, Listener<const SocketValues&> acknowledged = {});

private:
    void Hear();
    void Handle(const SocketPacket& packet);
    void HearEnd(const std::string& reason);

    const std::string m_Url;
    std::shared_ptr<SocketExchange> m_Exchange;  // nullptr while closed
    bool m_IsOpen = false;
    std::int64_t m_LastNumber = 0;
    std::map<std::int64_t, Listener<const SocketValues&>> m_Unanswered;  // by number of the event
};

}  // namespace Ashvane::Engine
