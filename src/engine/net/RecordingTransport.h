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

// No network at all: keeps what was sent and answers as it is told. For tests.
class RecordingTransport : public HttpTransport {
public:
    std::vector<HttpRequest> Sent;  // oldest first

    // What the servers say. Nothing: the request fails, as all do without this function.
    std::function<std::optional<HttpReply>(const HttpRequest&)> Answer;

    bool Hold = false;                                               // keep new requests without an answer
    void Release();                                                  // answer those that were held
    void EndHeld(HttpState state, const std::string& failure = {});  // or let them fail this way

    // Sockets: each opens at once, or fails when this is off. A test reads what was sent there, and answers.
    bool OpensSockets = false;
    std::vector<std::shared_ptr<SocketExchange>> Sockets;  // oldest first

    void Start(std::shared_ptr<HttpExchange> exchange) override;
    void Connect(std::shared_ptr<SocketExchange> exchange) override;

private:
    void Reply(HttpExchange& exchange);

    std::vector<std::shared_ptr<HttpExchange>> m_Held;
};

}  // namespace Ashvane::Engine
