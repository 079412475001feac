#include "engine/net/WebSocketOver.inl"

namespace Ashvane::Engine {

std::shared_ptr<WebSocket> MakePlainWebSocket(boost::asio::io_context& context) {
    return std::make_shared<WebSocketOver<boost::beast::tcp_stream>>(context);
}

}  // namespace Ashvane::Engine
