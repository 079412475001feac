#pragma once

#include <openssl/ssl.h>

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Ashvane::Engine {

// A server of the tests' own on this machine. Says what it is told to, word for word.
class TestServer {
public:
    // From a whole request to a whole reply. An empty reply is none: the connection stays open and silent.
    using Answer = std::function<std::string(const std::string& request)>;
    static constexpr const char* HangsUp = "the connection ends without a reply";

    explicit TestServer(Answer answer, bool secure = false);
    ~TestServer();

    std::string Url(const std::string& path) const;
    std::string Certificate() const;  // the file to trust, when secure; with its key, for other servers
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
