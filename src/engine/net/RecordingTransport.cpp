#include "engine/net/RecordingTransport.h"

#include <utility>

#include "engine/net/HttpExchange.h"

namespace Ashvane::Engine {

void RecordingTransport::Start(std::shared_ptr<HttpExchange> exchange) {
    Sent.push_back(exchange->Request);
    exchange->Begin();
    if (Hold) {
        m_Held.push_back(std::move(exchange));
    } else {
        Reply(*exchange);
    }
}

void RecordingTransport::Connect(std::shared_ptr<SocketExchange> exchange) {
    if (!OpensSockets) return HttpTransport::Connect(std::move(exchange));
    exchange->Open();
    Sockets.push_back(std::move(exchange));
}

void RecordingTransport::Release() {
    for (const auto& exchange : std::exchange(m_Held, {})) Reply(*exchange);
}

void RecordingTransport::Reply(HttpExchange& exchange) {
    std::optional<HttpReply> reply = Answer ? Answer(exchange.Request) : std::nullopt;
    if (!reply) return exchange.End(HttpState::Error, "there is no network");
    exchange.ReceiveHead(reply->Status, std::move(reply->Headers));
    if (exchange.ReceiveBody(reply->Body)) exchange.End(HttpState::Finished);
}

}  // namespace Ashvane::Engine
