#pragma once

#include <chrono>
#include <functional>
#include <string>

namespace Ashvane::Engine {

struct UrlParts;

// A WebSocket, over TCP alone or under TLS. It lives on the sockets' thread, and calls what it is given there. That
// keeps it alive, too: a socket for which nothing is under way is over.
class WebSocket {
public:
    struct Message {
        std::string Bytes;
        bool IsText = true;
    };
    using Then = std::function<void(const std::string& failure)>;  // empty: it went well
    using Heard = std::function<void(const std::string& failure, const Message& message)>;

    virtual ~WebSocket() = default;

    virtual void Open(const UrlParts& place, const std::string& agent, Then then) = 0;
    virtual void Read(Heard heard) = 0;
    virtual void Write(const Message& message, Then then) = 0;       // one at a time; the message stays until then
    virtual void WaitAtMost(std::chrono::milliseconds silence) = 0;  // then the other side counts as gone
    virtual void Close() = 0;                                        // with a last word, if somebody hears it
    virtual void Cut() = 0;                                          // at once

    // Posts work to the sockets' thread, from any other, also when this socket is gone.
    using Poster = std::function<void(std::function<void()> work)>;
    virtual Poster PostsWork() = 0;
};

}  // namespace Ashvane::Engine
