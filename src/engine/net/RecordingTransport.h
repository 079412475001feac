#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/net/HttpMessages.h"
#include "engine/net/HttpTransport.h"
#include "engine/net/SocketExchange.h"

namespace Ashvane::Engine {

// For tests: records requests and gives scripted replies.
class RecordingTransport : public HttpTransport {
public:
    std::vector<HttpRequest> Sent;  // oldest first

    // Makes the reply to a request. Without a reply, and without this function, the request fails.
    std::function<std::optional<HttpReply>(const HttpRequest&)> Answer;

    bool Hold = false;  // true: new requests wait for Release
    void Release();     // answers the waiting requests

    // Whether sockets open at once; otherwise they fail. Tests read the sent packets from the exchange and answer
    // through it.
    bool OpensSockets = false;
    std::vector<std::shared_ptr<SocketExchange>> Sockets;  // oldest first

    void Start(std::shared_ptr<HttpExchange> exchange) override;
    void Connect(std::shared_ptr<SocketExchange> exchange) override;

private:
    void Reply(HttpExchange& exchange);

    std::vector<std::shared_ptr<HttpExchange>> m_Held;
};

}  // namespace Ashvane::Engine
