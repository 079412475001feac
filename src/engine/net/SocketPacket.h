#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

struct SocketBytes {  // binary data, sent as an attachment of its own
    std::string Bytes;

    bool operator==(const SocketBytes&) const = default;
};

// Other values from a server (fractions, lists, objects) arrive as JSON text.
using SocketValue = std::variant<std::nullptr_t, bool, std::int64_t, std::string, SocketBytes>;
using SocketValues = std::vector<SocketValue>;

// One message of Socket.IO's protocol 5, in the root namespace.
struct SocketPacket {
    enum class Kind { Connect, Disconnect, Event, Acknowledgement, Refusal };

    Kind Type = Kind::Event;
    std::string Event;                        // name of the event
    SocketValues Values;                      // for a Refusal: the reason
    std::optional<std::int64_t> Number = {};  // links an event to its acknowledgement; none when the event needs none

    bool operator==(const SocketPacket&) const = default;
};

// An encoded packet: one text, then one binary message for each attachment.
struct SocketFrames {
    std::string Text;
    std::vector<std::string> Attachments;
};
SocketFrames Write(const SocketPacket& packet);

// The most bytes that a connection keeps of one packet's attachments, of messages that wait to be sent, and of packets
// that come before the server accepts the connection.
constexpr std::size_t MostSocketBytes = std::size_t(64) << 20;

// Decodes packets. Gives none while attachments are missing; throws for malformed data.
class SocketPacketReader {
public:
    std::optional<SocketPacket> Read(std::string_view text);
    std::optional<SocketPacket> ReadAttachment(std::string_view bytes);

private:
    std::optional<SocketPacket> Whole();

    SocketPacket m_Packet;
    std::vector<std::size_t> m_Missing;  // indices of the values whose attachments are still missing, the next one last
    std::size_t m_AttachedBytes = 0;     // size of the attachments so far
};

}  // namespace Ashvane::Engine
