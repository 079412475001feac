// The implementation with Boost.Beast. Each instance of this template takes long to compile, so it has a source of its
// own: `PlainWebSocket.cpp`, `SecureWebSocket.cpp`.
#include <openssl/ssl.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/ssl/ssl_stream.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <chrono>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/net/NameLookup.inl"
#include "engine/net/UrlRules.h"
#include "engine/net/WebSocket.h"

namespace Ashvane::Engine {

// `Stream` is a TCP stream, or one under TLS.
template <class Stream>
class WebSocketOver final : public WebSocket, public std::enable_shared_from_this<WebSocketOver<Stream>> {
public:
    template <class... A> explicit WebSocketOver(A&&... arguments) : m_Socket(std::forward<A>(arguments)...) {}

    void Open(const UrlParts& place, const std::string& agent, Then then) override {
        m_Place = place;
        m_Agent = agent;
        LookUp(m_Socket.get_executor(), HostName(), m_Place.Port, Next(&WebSocketOver::ConnectTo, std::move(then)));
    }

    void Read(Heard heard) override {
        const auto take = [self = this->shared_from_this(), heard = std::move(heard)](ErrorCode failure, std::size_t) {
            const Message message{boost::beast::buffers_to_string(self->m_Buffer.data()), self->m_Socket.got_text()};
            self->m_Buffer.clear();
            heard(TextOf(failure), message);
        };
        m_Socket.async_read(m_Buffer, take);
    }

    void Write(const Message& message, Then then) override {
        m_Socket.text(message.IsText);
        m_Socket.async_write(boost::asio::buffer(message.Bytes),
                             [self = this->shared_from_this(), then = std::move(then)](ErrorCode failure, std::size_t) {
                                 then(TextOf(failure));
                             });
    }

    void WaitAtMost(std::chrono::milliseconds silence) override {
        m_Socket.set_option(Timeouts{LongestOpening, silence, false});
    }

    void Close() override {
        if (!m_Socket.is_open()) return Cut();
        m_Socket.async_close(boost::beast::websocket::close_code::normal,
                             [self = this->shared_from_this()](ErrorCode) {});
    }

    void Cut() override { boost::beast::get_lowest_layer(m_Socket).close(); }

    Poster PostsWork() override {
        return [executor = m_Socket.get_executor()](std::function<void()> work) {
            boost::asio::post(executor, std::move(work));
        };
    }

private:
    using Tcp = boost::asio::ip::tcp;
    using ErrorCode = boost::system::error_code;
    using Timeouts = boost::beast::websocket::stream_base::timeout;
    static constexpr bool IsSecure = !std::is_same_v<Stream, boost::beast::tcp_stream>;
    static constexpr std::chrono::seconds LongestOpening{5};

    static std::string TextOf(ErrorCode failure) { return failure ? failure.message() : std::string(); }

    // A completion handler that calls `step` with the results, or passes the failure to `then`.
    template <class... A> auto Next(void (WebSocketOver::*step)(Then, A...), Then then) {
        return [self = this->shared_from_this(), step, then = std::move(then)](ErrorCode failure, auto... results) {
            if (failure) return then(failure.message());
            if constexpr (sizeof...(A) == 0) {
                (self.get()->*step)(then);
            } else {
                (self.get()->*step)(then, std::move(results)...);
            }
        };
    }

    std::string HostName() const {
        const bool isBracketed = m_Place.Host.starts_with('[');
        return isBracketed ? m_Place.Host.substr(1, m_Place.Host.size() - 2) : m_Place.Host;
    }

    void ConnectTo(Then then, FoundAddresses found) {
        boost::beast::get_lowest_layer(m_Socket).expires_after(LongestOpening);
        boost::beast::get_lowest_layer(m_Socket).async_connect(found,
                                                               Next(&WebSocketOver::MakeSecure, std::move(then)));
    }

    void MakeSecure(Then then, Tcp::endpoint) {
        if constexpr (IsSecure) {
            auto& secured = m_Socket.next_layer();
            SSL_set_tlsext_host_name(secured.native_handle(), HostName().c_str());
            secured.set_verify_mode(boost::asio::ssl::verify_peer);
            secured.set_verify_callback(boost::asio::ssl::host_name_verification(HostName()));
            secured.async_handshake(boost::asio::ssl::stream_base::client,
                                    Next(&WebSocketOver::Greet, std::move(then)));
        } else {
            Greet(std::move(then));
        }
    }

    void Greet(Then then) {
        namespace websocket = boost::beast::websocket;
        boost::beast::get_lowest_layer(m_Socket).expires_never();  // from here on the WebSocket has its own time-outs
        WaitAtMost(LongestOpening);
        m_Socket.set_option(websocket::stream_base::decorator([agent = m_Agent](websocket::request_type& request) {
            request.set(boost::beast::http::field::user_agent, agent);
        }));
        const bool isUsual = m_Place.Port == (IsSecure ? "443" : "80");
        m_Socket.async_handshake(
            m_Place.Host + (isUsual ? "" : ":" + m_Place.Port), m_Place.Target,
            [self = this->shared_from_this(), then = std::move(then)](ErrorCode failure) { then(TextOf(failure)); });
    }

    UrlParts m_Place;
    std::string m_Agent;
    boost::beast::websocket::stream<Stream> m_Socket;
    boost::beast::flat_buffer m_Buffer;
};

}  // namespace Ashvane::Engine
