#include "TestServer.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <cstdio>

namespace Ashvane::Engine {

namespace {

std::string CertificatePath() { return testing::TempDir() + fmt::format("ashvane-certificate-{}.pem", getpid()); }

// A key and a self-signed certificate for the local address, written to a file that tests can trust.
std::shared_ptr<SSL_CTX> MakeIdentity() {
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
    X509_set_version(certificate.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_NAME* const name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    for (const auto& [kind, value] :
         {std::pair{NID_subject_alt_name, "IP:127.0.0.1"}, {NID_basic_constraints, "CA:TRUE"}}) {
        X509_EXTENSION* const extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
        X509_add_ext(certificate.get(), extension, -1);
        X509_EXTENSION_free(extension);
    }
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(CertificatePath().c_str(), "w"), std::fclose);
    PEM_write_X509(file.get(), certificate.get());
    PEM_write_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);

    std::shared_ptr<SSL_CTX> context(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
    SSL_CTX_use_certificate(context.get(), certificate.get());
    SSL_CTX_use_PrivateKey(context.get(), key.get());
    return context;
}

std::size_t BodyLength(const std::string& head) {
    const std::size_t at = head.find("Content-Length: ");
    return at == std::string::npos ? 0 : std::stoul(head.substr(at + 16));
}

}  // namespace

class TestServer::Connection {
public:
    Connection(int socket, SSL_CTX* secure, const Answer& answer)
        : m_Socket(socket),
          m_Ssl(secure ? SSL_new(secure) : nullptr, SSL_free),
          m_Answer(answer),
          m_Thread([this] { Serve(); }) {}
    ~Connection() {
        shutdown(m_Socket, SHUT_RDWR);
        m_Thread.join();
        close(m_Socket);
    }

private:
    void Serve() {
        if (m_Ssl != nullptr) {
            SSL_set_fd(m_Ssl.get(), m_Socket);
            if (SSL_accept(m_Ssl.get()) != 1) return;
        }
        std::string received;
        std::array<char, 4096> piece;
        while (true) {
            const auto count = m_Ssl ? SSL_read(m_Ssl.get(), piece.data(), piece.size())
                                     : int(recv(m_Socket, piece.data(), piece.size(), 0));
            if (count <= 0) return;
            received.append(piece.data(), std::size_t(count));
            const std::size_t end = received.find("\r\n\r\n");
            if (end == std::string::npos || received.size() < end + 4 + BodyLength(received)) continue;
            const std::string reply = m_Answer(std::exchange(received, {}));
            if (reply.empty()) continue;
            if (reply == HangsUp) return void(shutdown(m_Socket, SHUT_RDWR));
            if (m_Ssl != nullptr)
                SSL_write(m_Ssl.get(), reply.data(), int(reply.size()));
            else
                send(m_Socket, reply.data(), reply.size(), MSG_NOSIGNAL);
            if (reply.find("Connection: close") != std::string::npos) return void(shutdown(m_Socket, SHUT_RDWR));
        }
    }

    int m_Socket;
    std::unique_ptr<SSL, void (*)(SSL*)> m_Ssl;
    const Answer& m_Answer;
    std::thread m_Thread;
};

TestServer::TestServer(Answer answer, bool secure) : m_Answer(std::move(answer)) {
    if (secure) m_Secure = MakeIdentity();
    m_Socket = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    EXPECT_EQ(bind(m_Socket, reinterpret_cast<sockaddr*>(&address), size), 0);
    getsockname(m_Socket, reinterpret_cast<sockaddr*>(&address), &size);
    m_Port = ntohs(address.sin_port);
    listen(m_Socket, 16);
    m_Thread = std::thread([this] { Listen(); });
}

TestServer::~TestServer() {
    shutdown(m_Socket, SHUT_RDWR);
    m_Thread.join();
    close(m_Socket);
    m_Connections.clear();
    if (m_Secure != nullptr) std::remove(CertificatePath().c_str());
}

void TestServer::Listen() {
    while (true) {
        const int connected = accept(m_Socket, nullptr, nullptr);
        if (connected < 0) return;
        std::lock_guard lock(m_Lock);
        m_Connections.push_back(std::make_unique<Connection>(connected, m_Secure.get(), m_Answer));
    }
}

std::string TestServer::Url(const std::string& path) const {
    return fmt::format("{}://127.0.0.1:{}{}", m_Secure ? "https" : "http", m_Port, path);
}

std::string TestServer::Certificate() const { return CertificatePath(); }

int TestServer::Connections() const {
    std::lock_guard lock(m_Lock);
    return int(m_Connections.size());
}

std::string HttpAnswer(const std::string& status, const std::string& headers, const std::string& body) {
    return fmt::format("HTTP/1.1 {}\r\n{}Content-Length: {}\r\n\r\n{}", status, headers, body.size(), body);
}

}  // namespace Ashvane::Engine
