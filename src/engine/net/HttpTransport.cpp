#include "engine/net/HttpTransport.h"

#include <optional>

#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/SocketExchange.h"

namespace Ashvane::Engine {

namespace {

constexpr const char* NoNetwork = "there is no network";

struct TransportInUse {
    TransportInUse() { MainThread::AnyPosted(); }  // the queue is made first, so it outlives the transport's thread

    std::optional<CurlTransport> Machine;
    HttpTransport* Current = nullptr;
};

}  // namespace

void HttpTransport::Start(std::shared_ptr<HttpExchange> exchange) {
    exchange->Begin();
    exchange->End(HttpState::Error, NoNetwork);
}

void HttpTransport::Connect(std::shared_ptr<SocketExchange> exchange) { exchange->End(NoNetwork); }

HttpTransport& HttpTransport::Current() {
    TransportInUse& use = PerWorld<TransportInUse>();
    if (use.Current == nullptr) use.Current = &use.Machine.emplace();
    return *use.Current;
}

void HttpTransport::Use(HttpTransport& transport) { PerWorld<TransportInUse>().Current = &transport; }

}  // namespace Ashvane::Engine
