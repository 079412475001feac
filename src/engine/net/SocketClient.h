#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Tracked.h"
#include "engine/net/SocketPacket.h"
#include "engine/net/SocketWire.h"

namespace Ashvane::Engine {

// A connection to a Socket.IO server, version 5 of the protocol, over WebSocket only. The rules for addresses are those
// of HTTP: plain ones lead to this machine only. It isn't tried again by itself.
//
// Everything is heard in the completions step of a frame, and nothing after Close. A listener may end the client.
class SocketClient : public Tracked {
public:
    SocketClient(std::string url, const std::vector<std::pair<std::string, std::string>>& query);

    Event<> Connected, Disconnected;  // the second one only after the first one
    Event<const std::string&> Failed;
    Event<const std::string&, const SocketValues&> Received;  // an event's name and its values

    void Open();
    void Close();
    bool IsOpen() const { return m_IsOpen; }
    void Emit(const std::string& event, SocketValues values, Listener<const SocketValues&> acknowledged);

private:
    void Hear(SocketWire::Frame frame);
    void Handle(const SocketPacket& packet);
    void End(const std::string& why);

    std::string m_Url;
    bool m_IsOpen = false;
    int m_Run = 0;  // of the connection: what an earlier one says isn't heard
    std::unique_ptr<SocketWire> m_Wire;
    std::optional<SocketPacket> m_Incomplete;  // its bytes are still to come
    int m_LastId = 0;
    std::map<int, Listener<const SocketValues&>> m_Awaited;  // acknowledgements
};

}  // namespace Ashvane::Engine
