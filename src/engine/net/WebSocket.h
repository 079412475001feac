#pragma once

#include <chrono>
#include <functional>
#include <string>

namespace Ashvane::Engine {

struct UrlParts;

// A WebSocket over TCP or TLS. Used on the sockets' thread, which also runs all callbacks. Pending operations keep it
// alive; without one it is destroyed.
class WebSocket {
public:
    struct Message {
        std::string Bytes;
        bool IsText = true;
    };
    using Then = std::function<void(const std::string& failure)>;  // "" after a success
    using Heard = std::function<void(const std::string& failure, const Message& message)>;

    virtual ~WebSocket() = default;

    virtual void Open(const UrlParts& place, const std::string& agent, Then then) = 0;
    virtual void Read(Heard heard) = 0;
    // Only one at a time; the message must stay valid until `then` is called.
    virtual void Write(const Message& message, Then then) = 0;
    virtual void WaitAtMost(std::chrono::milliseconds silence) = 0;  // closes the connection after this much silence
    virtual void Close() = 0;                                        // with a closing handshake, if the server answers
    virtual void Cut() = 0;                                          // without a handshake

    // Posts work to the sockets' thread from any thread, also after this socket was destroyed.
    using Poster = std::function<void(std::function<void()> work)>;
    virtual Poster PostsWork() = 0;
};

}  // namespace Ashvane::Engine
