#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Ashvane::Engine {

// A WebSocket on a thread of its own, encrypted for https. It ends with this object, or by itself, which is told once.
class SocketWire {
public:
    struct Frame {
        std::string Bytes;
        bool IsText = true;
    };
    // Both are called on the wire's thread.
    using Hear = std::function<void(Frame)>;
    using End = std::function<void(const std::string& why)>;

    SocketWire(const std::string& url, Hear hear, End end);
    ~SocketWire();

    void Send(Frame frame);  // in their order; those before the connection stands wait for it

private:
    class Worker;
    std::unique_ptr<Worker> m_Worker;
};

}  // namespace Ashvane::Engine
