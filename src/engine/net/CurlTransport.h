#pragma once

#include <memory>
#include <string>

#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

class SocketThread;

// The real network: one thread for all requests, one for all sockets.
class CurlTransport : public HttpTransport {
public:
    // `certificates`: a file of certificates to trust instead of the system's; "" for the system's.
    explicit CurlTransport(const std::string& certificates = {});
    ~CurlTransport() override;  // drops running requests without reporting their end

    void Start(std::shared_ptr<HttpExchange> exchange) override;
    void Connect(std::shared_ptr<SocketExchange> exchange) override;

private:
    class Worker;
    const std::string m_Certificates;
    std::unique_ptr<SocketThread> m_Sockets;  // created with the first socket
    std::unique_ptr<Worker> m_Worker;
};

}  // namespace Ashvane::Engine
