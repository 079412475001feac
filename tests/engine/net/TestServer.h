#pragma once

#include <openssl/ssl.h>

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Ashvane::Engine {

// A server on this machine for tests. It sends the replies of the test byte for byte.
class TestServer {
public:
    // Returns the whole reply to a whole request. With an empty text the server doesn't reply, and the connection stays
    // open.
    using Answer = std::function<std::string(const std::string& request)>;
    static constexpr const char* HangsUp = "the connection ends without a reply";

    explicit TestServer(Answer answer, bool secure = false);
    ~TestServer();

    std::string Url(const std::string& path) const;
    std::string Certificate() const;  // the file to trust for a secure server; it also has the key, for other servers
    int Connections() const;

private:
    class Connection;
    void Listen();

    Answer m_Answer;
    std::shared_ptr<SSL_CTX> m_Secure;  // none for plain http
    int m_Socket = -1, m_Port = 0;
    mutable std::mutex m_Lock;
    std::vector<std::unique_ptr<Connection>> m_Connections;
    std::thread m_Thread;
};

std::string HttpAnswer(const std::string& status, const std::string& headers = {}, const std::string& body = {});

}  // namespace Ashvane::Engine
