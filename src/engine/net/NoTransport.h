#pragma once

#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

// No network: every request fails at once. What runs without a window has this one, so that no server hears of tests
// and bots.
class NoTransport : public HttpTransport {
public:
    void Start(std::shared_ptr<HttpExchange> exchange) override;
    bool Connected() const override { return false; }
};

}  // namespace Ashvane::Engine
