#include "engine/net/HttpTransport.h"

#include <optional>

#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/SocketExchange.h"

namespace Ashvane::Engine {

namespace {

struct TransportInUse {
    // Creates the main thread's queue first, so that it outlives the transport's thread.
    TransportInUse() { MainThread::AnyPosted(); }

    std::optional<CurlTransport> Machine;
    HttpTransport* Current = nullptr;
};

}  // namespace

void HttpTransport::Connect(std::shared_ptr<SocketExchange> exchange) {
    exchange->End("there is no network for sockets");
}

HttpTransport& HttpTransport::Current() {
    TransportInUse& use = PerWorld<TransportInUse>();
    if (use.Current == nullptr) use.Current = &use.Machine.emplace();
    return *use.Current;
}

void HttpTransport::Use(HttpTransport& transport) { PerWorld<TransportInUse>().Current = &transport; }

}  // namespace Ashvane::Engine
