#include "engine/net/SocketThread.h"

#include <openssl/ssl.h>

#include <boost/asio/executor_work_guard.hpp>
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
#include <deque>
#include <thread>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/net/HttpCall.h"
#include "engine/net/SocketExchange.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;

// One WebSocket that speaks Engine.IO 4. `Stream` is a TCP stream, or one under TLS. Lives on the sockets' thread, as
// long as something is under way.
template <class Stream> class SocketLine : public std::enable_shared_from_this<SocketLine<Stream>> {
public:
    template <class... A>
    SocketLine(std::shared_ptr<SocketExchange> exchange, UrlParts place, std::string agent, A&&... arguments)
        : m_Exchange(std::move(exchange)),
          m_Place(std::move(place)),
          m_Agent(std::move(agent)),
          m_Socket(std::forward<A>(arguments)...),
          m_Resolver(m_Socket.get_executor()) {}
    ~SocketLine() { m_Exchange->WakeBy({}); }  // whoever opened it may live longer than this thread

    void Begin() {
        m_Exchange->WakeBy([line = this->weak_from_this(), executor = m_Socket.get_executor()] {
            asio::post(executor, [line] {
                if (const auto self = line.lock()) self->Wake();
            });
        });
        m_Resolver.async_resolve(HostName(), m_Place.Port, Then(&SocketLine::ConnectTo));
    }

private:
    using Tcp = asio::ip::tcp;
    using ErrorCode = boost::system::error_code;
    using Timeouts = websocket::stream_base::timeout;
    static constexpr bool IsSecure = !std::is_same_v<Stream, beast::tcp_stream>;
    static constexpr std::chrono::seconds LongestOpening{5};

    struct Frame {
        std::string Bytes;
        bool IsText = true;
    };

    // Calls the next step with the results, or ends with the failure.
    template <class... A> auto Then(void (SocketLine::*step)(A...)) {
        return [self = this->shared_from_this(), step](ErrorCode failure, auto... results) {
            if (self->m_Ended) return;
            if (failure) return self->End(failure.message());
            if constexpr (sizeof...(A) == 0) {
                (self.get()->*step)();
            } else {
                (self.get()->*step)(std::move(results)...);
            }
        };
    }

    std::string HostName() const {
        const bool isBracketed = m_Place.Host.starts_with('[');
        return isBracketed ? m_Place.Host.substr(1, m_Place.Host.size() - 2) : m_Place.Host;
    }

    void ConnectTo(Tcp::resolver::results_type found) {
        beast::get_lowest_layer(m_Socket).expires_after(LongestOpening);
        beast::get_lowest_layer(m_Socket).async_connect(found, Then(&SocketLine::Secure));
    }

    void Secure(Tcp::endpoint) {
        if constexpr (IsSecure) {
            auto& secured = m_Socket.next_layer();
            SSL_set_tlsext_host_name(secured.native_handle(), HostName().c_str());
            secured.set_verify_mode(asio::ssl::verify_peer);
            secured.set_verify_callback(asio::ssl::host_name_verification(HostName()));
            secured.async_handshake(asio::ssl::stream_base::client, Then(&SocketLine::Greet));
        } else {
            Greet();
        }
    }

    void Greet() {
        beast::get_lowest_layer(m_Socket).expires_never();  // the layer above counts from here on
        m_Socket.set_option(Timeouts{LongestOpening, LongestOpening, false});
        m_Socket.set_option(websocket::stream_base::decorator([agent = m_Agent](websocket::request_type& request) {
            request.set(beast::http::field::user_agent, agent);
        }));
        const bool isUsual = m_Place.Port == (IsSecure ? "443" : "80");
        m_Socket.async_handshake(m_Place.Host + (isUsual ? "" : ":" + m_Place.Port), m_Place.Target,
                                 Then(&SocketLine::Read));
    }

    void Read() { m_Socket.async_read(m_Buffer, Then(&SocketLine::TakeMessage)); }

    void TakeMessage(std::size_t) {
        const std::string message = beast::buffers_to_string(m_Buffer.data());
        m_Buffer.clear();
        try {
            if (!m_Socket.got_text()) {
                Deliver(m_Reader.ReadAttachment(message));
            } else {
                TakeText(message);
            }
        } catch (const Error& mistake) {
            return End(mistake.what());
        }
        if (!m_Ended) Read();
    }

    // Engine.IO's own messages begin with their kind; those of Socket.IO stand behind a 4.
    void TakeText(const std::string& message) {
        const char kind = message.empty() ? ' ' : message.front();
        const std::string rest = message.substr(message.empty() ? 0 : 1);
        if (kind == '0') Agree(rest);
        if (kind == '1') End("the server has closed the connection");
        if (kind == '2') Send({"3" + rest});  // a ping: the server wants to know whether anybody is there
        if (kind == '4') Deliver(m_Reader.Read(rest));
    }

    // The server says how often it pings. Without a sign for longer it is gone.
    void Agree(const std::string& terms) {
        Faults faults;
        const Json read = Json::Parse(terms, "a socket's greeting", faults);
        const auto milliseconds = [&](const char* name) {
            return std::chrono::milliseconds(read[name].Signed().value_or(25'000));
        };
        m_Socket.set_option(
            Timeouts{LongestOpening, milliseconds("pingInterval") + milliseconds("pingTimeout"), false});
        Send({"4" + Write({.Type = SocketPacket::Kind::Connect}).Text});
    }

    void Deliver(std::optional<SocketPacket> packet) {
        if (!packet) return;
        switch (packet->Type) {
            case SocketPacket::Kind::Connect:
                m_Exchange->Open();
                m_IsOpen = true;
                for (SocketPacket& early : std::exchange(m_Early, {})) m_Exchange->Receive(std::move(early));
                return;
            case SocketPacket::Kind::Disconnect:
                return End("the server has closed the connection");
            case SocketPacket::Kind::Refusal:
                return End("the server refuses: " + std::get<std::string>(packet->Values.at(0)));
            default:
                if (m_IsOpen) return m_Exchange->Receive(std::move(*packet));
                m_Early.push_back(std::move(*packet));
        }
    }

    void Wake() {
        if (m_Ended) return;
        for (const SocketPacket& packet : m_Exchange->TakeSent()) {
            SocketFrames frames = Write(packet);
            Send({"4" + std::move(frames.Text)});
            for (std::string& attachment : frames.Attachments) Send({std::move(attachment), false});
        }
        if (m_Exchange->GivenUp()) Leave();
    }

    void Send(Frame frame) {
        m_Frames.push_back(std::move(frame));
        if (m_Frames.size() == 1) SendNext();
    }

    void SendNext() {
        m_Socket.text(m_Frames.front().IsText);
        m_Socket.async_write(asio::buffer(m_Frames.front().Bytes), Then(&SocketLine::Sent));
    }

    void Sent(std::size_t) {
        m_Frames.pop_front();
        if (!m_Frames.empty()) return SendNext();
        if (m_Leaves) Hang();
    }

    void Leave() {  // after what is still to be sent
        if (std::exchange(m_Leaves, true)) return;
        if (m_Frames.empty()) Hang();
    }

    void Hang() {
        m_Ended = true;
        if (!m_Socket.is_open()) return beast::get_lowest_layer(m_Socket).close();
        m_Socket.async_close(websocket::close_code::normal, [self = this->shared_from_this()](ErrorCode) {});
    }

    void End(std::string reason) {
        if (std::exchange(m_Ended, true)) return;
        beast::get_lowest_layer(m_Socket).close();
        m_Exchange->End(std::move(reason));
    }

    const std::shared_ptr<SocketExchange> m_Exchange;
    const UrlParts m_Place;
    const std::string m_Agent;
    websocket::stream<Stream> m_Socket;
    Tcp::resolver m_Resolver;
    beast::flat_buffer m_Buffer;
    SocketPacketReader m_Reader;
    std::deque<Frame> m_Frames;         // to be sent; the first one is on its way
    std::vector<SocketPacket> m_Early;  // servers may speak before they have said yes
    bool m_IsOpen = false, m_Ended = false, m_Leaves = false;
};

}  // namespace

struct SocketThread::Work {
    asio::ssl::context Trust{asio::ssl::context::tls_client};
    asio::io_context Context{1};
    asio::executor_work_guard<asio::io_context::executor_type> Guard{Context.get_executor()};
    std::thread Thread;
};

SocketThread::SocketThread(const std::string& certificates) : m_Work(std::make_unique<Work>()) {
    if (certificates.empty()) {
        m_Work->Trust.set_default_verify_paths();
    } else {
        m_Work->Trust.load_verify_file(certificates);
    }
    m_Work->Thread = std::thread([&context = m_Work->Context] { context.run(); });
}

SocketThread::~SocketThread() {
    m_Work->Context.stop();
    m_Work->Thread.join();
}

void SocketThread::Connect(std::shared_ptr<SocketExchange> exchange) {
    if (std::string reason = WhyRefused(exchange->Url); !reason.empty()) return exchange->End(std::move(reason));
    UrlParts place = PartsOf(exchange->Url);
    const bool isSecure = place.Scheme == "https";
    const auto begin = [&]<class Stream, class... A>(std::type_identity<Stream>, A&... arguments) {
        const auto line = std::make_shared<SocketLine<Stream>>(std::move(exchange), std::move(place), UserAgent(),
                                                               m_Work->Context, arguments...);
        asio::post(m_Work->Context, [line] { line->Begin(); });
    };
    if (isSecure) {
        begin(std::type_identity<beast::ssl_stream<beast::tcp_stream>>(), m_Work->Trust);
    } else {
        begin(std::type_identity<beast::tcp_stream>());
    }
}

}  // namespace Ashvane::Engine
