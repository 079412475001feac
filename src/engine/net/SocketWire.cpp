#include "engine/net/SocketWire.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/strand.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <chrono>
#include <deque>
#include <thread>

#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using boost::system::error_code;

constexpr std::chrono::seconds ConnectTime{5}, LongestSilence{60};  // the server calls every 25 s
constexpr std::size_t LargestMessage = std::size_t(64) << 20;

class Talk {
public:
    virtual ~Talk() = default;
    virtual void Start() = 0;
    virtual void Send(SocketWire::Frame frame) = 0;
};

// The conversation over one kind of stream. Everything runs on the wire's thread, which ends before this object.
template <class Layer> class TalkOver : public Talk {
public:
    template <class... A>
    TalkOver(asio::io_context& context, const std::string& url, SocketWire::Hear hear, SocketWire::End end, A&... layer)
        : m_Origin(OriginOf(url)),
          m_Target(TargetOf(url)),
          m_Hear(std::move(hear)),
          m_End(std::move(end)),
          m_Resolver(context),
          m_Stream(context, layer...) {}

    void Start() override {
        std::string host = m_Origin.Host;
        if (host.starts_with('[')) host = host.substr(1, host.size() - 2);
        m_Resolver.async_resolve(host, m_Origin.Port, [this](error_code failure, auto endpoints) {
            if (failure) return End(failure);
            Socket().expires_after(ConnectTime);
            Socket().async_connect(endpoints, [this](error_code refused, auto) { refused ? End(refused) : Secure(); });
        });
    }
    void Send(SocketWire::Frame frame) override {
        m_Waiting.push_back(std::move(frame));
        if (m_Open && m_Waiting.size() == 1) Write();
    }

private:
    beast::tcp_stream& Socket() { return beast::get_lowest_layer(m_Stream); }

    void Secure() {
        if constexpr (std::is_same_v<Layer, beast::tcp_stream>) {
            Greet();
        } else {
            auto& secured = m_Stream.next_layer();
            SSL_set_tlsext_host_name(secured.native_handle(), m_Origin.Host.c_str());
            secured.set_verify_callback(asio::ssl::host_name_verification(m_Origin.Host));
            secured.async_handshake(asio::ssl::stream_base::client,
                                    [this](error_code failure) { failure ? End(failure) : Greet(); });
        }
    }
    void Greet() {
        Socket().expires_never();
        m_Stream.set_option(beast::websocket::stream_base::timeout{ConnectTime, LongestSilence, false});
        m_Stream.read_message_max(LargestMessage);
        m_Stream.async_handshake(m_Origin.Host + ":" + m_Origin.Port, m_Target, [this](error_code failure) {
            if (failure) return End(failure);
            m_Open = true;
            if (!m_Waiting.empty()) Write();
            Read();
        });
    }
    void Read() {
        m_Stream.async_read(m_Buffer, [this](error_code failure, std::size_t) {
            if (failure) return End(failure);
            m_Hear({beast::buffers_to_string(m_Buffer.data()), m_Stream.got_text()});
            m_Buffer.clear();
            Read();
        });
    }
    void Write() {
        m_Stream.text(m_Waiting.front().IsText);
        m_Stream.async_write(asio::buffer(m_Waiting.front().Bytes), [this](error_code failure, std::size_t) {
            if (failure) return End(failure);
            m_Waiting.pop_front();
            if (!m_Waiting.empty()) Write();
        });
    }
    void End(error_code why) {
        m_Open = false;
        if (m_End) std::exchange(m_End, nullptr)(why.message());
    }

    static std::string TargetOf(const std::string& url) {
        const std::size_t path = url.find('/', url.find("://") + 3);
        return path != std::string::npos ? url.substr(path) : "/";
    }

    const UrlOrigin m_Origin;
    const std::string m_Target;
    SocketWire::Hear m_Hear;
    SocketWire::End m_End;
    asio::ip::tcp::resolver m_Resolver;
    beast::websocket::stream<Layer> m_Stream;
    beast::flat_buffer m_Buffer;
    std::deque<SocketWire::Frame> m_Waiting;  // the first one is being written
    bool m_Open = false;
};

}  // namespace

class SocketWire::Worker {
public:
    Worker(const std::string& url, Hear hear, End end) {
        if (url.starts_with("https")) {
            m_Security.set_default_verify_paths();
            m_Security.set_verify_mode(asio::ssl::verify_peer);
            m_Talk = std::make_unique<TalkOver<beast::ssl_stream<beast::tcp_stream>>>(m_Context, url, std::move(hear),
                                                                                      std::move(end), m_Security);
        } else {
            m_Talk = std::make_unique<TalkOver<beast::tcp_stream>>(m_Context, url, std::move(hear), std::move(end));
        }
        m_Talk->Start();
        m_Thread = std::thread([this] { m_Context.run(); });
    }
    ~Worker() {
        m_Context.stop();
        m_Thread.join();
    }

    void Send(Frame frame) {
        asio::post(m_Context, [this, frame = std::move(frame)]() mutable { m_Talk->Send(std::move(frame)); });
    }

private:
    asio::io_context m_Context;
    asio::ssl::context m_Security{asio::ssl::context::tls_client};
    std::unique_ptr<Talk> m_Talk;
    std::thread m_Thread;
};

SocketWire::SocketWire(const std::string& url, Hear hear, End end)
    : m_Worker(std::make_unique<Worker>(url, std::move(hear), std::move(end))) {}

SocketWire::~SocketWire() = default;

void SocketWire::Send(Frame frame) { m_Worker->Send(std::move(frame)); }

}  // namespace Ashvane::Engine
