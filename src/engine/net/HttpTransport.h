#pragma once

#include <memory>

namespace Ashvane::Engine {

class HttpExchange;
class SocketExchange;

// The way to the servers, a device. It ends every exchange that it was given and drops those that were given up.
class HttpTransport {
public:
    virtual ~HttpTransport() = default;
    virtual void Start(std::shared_ptr<HttpExchange> exchange) = 0;
    virtual void Connect(std::shared_ptr<SocketExchange> exchange);  // fails unless overridden
    virtual bool Connected() const { return true; }                  // false: there is no network, and none will come

    static HttpTransport& Current();            // this world's; the machine's own until another is used
    static void Use(HttpTransport& transport);  // which must outlive its use
};

}  // namespace Ashvane::Engine
