#pragma once

#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

// No network: every request fails at once. Used for runs without a window, so that tests and bots never reach a server.
class NoTransport : public HttpTransport {
public:
    void Start(std::shared_ptr<HttpExchange> exchange) override;
    bool Connected() const override { return false; }
};

}  // namespace Ashvane::Engine
