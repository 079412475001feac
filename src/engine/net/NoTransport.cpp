#include "engine/net/NoTransport.h"

#include "engine/net/HttpExchange.h"

namespace Ashvane::Engine {

void NoTransport::Start(std::shared_ptr<HttpExchange> exchange) {
    exchange->Begin();
    exchange->End(HttpState::Error, "this run has no network");
}

}  // namespace Ashvane::Engine
