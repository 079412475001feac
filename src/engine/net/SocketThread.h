#pragma once

#include <memory>
#include <string>

namespace Ashvane::Engine {

class SocketExchange;

// The machine's own sockets: WebSocket connections that speak Engine.IO 4, all on one thread.
class SocketThread {
public:
    explicit SocketThread(const std::string& certificates);  // a file to trust in place of the machine's; may be empty
    ~SocketThread();                                         // what is open ends without a word

    void Connect(std::shared_ptr<SocketExchange> exchange);

private:
    struct Work;
    std::unique_ptr<Work> m_Work;
};

}  // namespace Ashvane::Engine
