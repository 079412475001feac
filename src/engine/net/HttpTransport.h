#pragma once

#include <memory>

namespace Ashvane::Engine {

class HttpExchange;
class SocketExchange;

// Sends requests to servers; tests replace it. It must end every exchange that it gets, and drop those that the caller
// has given up.
class HttpTransport {
public:
    virtual ~HttpTransport() = default;
    virtual void Start(std::shared_ptr<HttpExchange> exchange) = 0;
    virtual void Connect(std::shared_ptr<SocketExchange> exchange);  // the base version fails
    virtual bool Connected() const { return true; }                  // false for transports that never have a network

    static HttpTransport& Current();            // this world's transport; the real network unless Use replaced it
    static void Use(HttpTransport& transport);  // the transport must outlive its use
};

}  // namespace Ashvane::Engine
