#include "engine/net/SocketThread.h"

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/context.hpp>

#include <thread>
#include <utility>

#include "engine/net/SocketExchange.h"
#include "engine/net/SocketLine.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace asio = boost::asio;

std::shared_ptr<WebSocket> MakePlainWebSocket(asio::io_context& context);
std::shared_ptr<WebSocket> MakeSecureWebSocket(asio::io_context& context, asio::ssl::context& trust);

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
    const UrlParts place = PartsOf(exchange->Url);
    const bool isSecure = place.Scheme == "https";
    auto socket = isSecure ? MakeSecureWebSocket(m_Work->Context, m_Work->Trust) : MakePlainWebSocket(m_Work->Context);
    const auto line = std::make_shared<SocketLine>(std::move(exchange), std::move(socket));
    asio::post(m_Work->Context, [line, place] { line->Begin(place); });
}

}  // namespace Ashvane::Engine
