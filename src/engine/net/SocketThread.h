#pragma once

#include <memory>
#include <string>

namespace Ashvane::Engine {

class SocketExchange;

// All socket connections of the real network, on one thread.
class SocketThread {
public:
    // A file of certificates to trust instead of the system's, or "".
    explicit SocketThread(const std::string& certificates);
    ~SocketThread();  // drops open connections without reporting their end

    void Connect(std::shared_ptr<SocketExchange> exchange);

private:
    struct Work;
    std::unique_ptr<Work> m_Work;
};

}  // namespace Ashvane::Engine
