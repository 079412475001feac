#pragma once

#include <memory>
#include <string>

#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

class SocketThread;

// The machine's own network: one thread for all requests, one for all sockets.
class CurlTransport : public HttpTransport {
public:
    // A file of the certificates to trust in place of the machine's.
    explicit CurlTransport(const std::string& certificates = {});
    ~CurlTransport() override;  // what is under way ends without a word

    void Start(std::shared_ptr<HttpExchange> exchange) override;
    void Connect(std::shared_ptr<SocketExchange> exchange) override;

private:
    class Worker;
    const std::string m_Certificates;
    std::unique_ptr<SocketThread> m_Sockets;  // from the first one on
    std::unique_ptr<Worker> m_Worker;
};

}  // namespace Ashvane::Engine
