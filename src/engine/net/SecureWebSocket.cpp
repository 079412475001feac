#include "engine/net/WebSocketOver.inl"

namespace Ashvane::Engine {

std::shared_ptr<WebSocket> MakeSecureWebSocket(boost::asio::io_context& context, boost::asio::ssl::context& trust) {
    return std::make_shared<WebSocketOver<boost::beast::ssl_stream<boost::beast::tcp_stream>>>(context, trust);
}

}  // namespace Ashvane::Engine
