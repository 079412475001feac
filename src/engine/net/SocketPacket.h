#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

struct SocketBytes {  // travel as they are, beside the texts
    std::string Bytes;
    bool operator==(const SocketBytes&) const = default;
};
using SocketValue = std::variant<std::nullptr_t, bool, std::int64_t, std::string, SocketBytes>;
using SocketValues = std::vector<SocketValue>;

// One message of the Socket.IO protocol, version 5: a text, and the byte values that follow it.
struct SocketPacket {
    enum class Kind { Connect, Disconnect, Event, Acknowledgement, ConnectError };

    Kind What = Kind::Event;
    int Id = -1;              // of the acknowledgement that is asked for or given; -1: none
    SocketValues Values;      // an event's first one is its name
    std::size_t Awaited = 0;  // byte values that are still to come

    // What to send: the text, then the bytes.
    std::string Text() const;
    std::vector<std::string> Attachments() const;

    static SocketPacket Read(std::string_view text);  // throws for what is none
    void Attach(std::string bytes);                   // the next awaited ones
};

}  // namespace Ashvane::Engine
