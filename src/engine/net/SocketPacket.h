#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

struct SocketBytes {  // travel as they are, beside the texts
    std::string Bytes;

    bool operator==(const SocketBytes&) const = default;
};

// What else a server sends (other numbers, lists, objects) arrives as its JSON text.
using SocketValue = std::variant<std::nullptr_t, bool, std::int64_t, std::string, SocketBytes>;
using SocketValues = std::vector<SocketValue>;

// One message of Socket.IO's protocol 5, in the root namespace.
struct SocketPacket {
    enum class Kind { Connect, Disconnect, Event, Acknowledgement, Refusal };

    Kind Type = Kind::Event;
    std::string Event;                        // its name
    SocketValues Values;                      // of a refusal: its reason
    std::optional<std::int64_t> Number = {};  // of an event that wants an acknowledgement, and of that

    bool operator==(const SocketPacket&) const = default;
};

// A packet as it travels: one text, then each binary value on its own.
struct SocketFrames {
    std::string Text;
    std::vector<std::string> Attachments;
};
SocketFrames Write(const SocketPacket& packet);

// Puts packets together again. None while attachments are missing; throws when this is no packet.
class SocketPacketReader {
public:
    std::optional<SocketPacket> Read(std::string_view text);
    std::optional<SocketPacket> ReadAttachment(std::string_view bytes);

private:
    std::optional<SocketPacket> Whole();

    SocketPacket m_Packet;
    std::vector<std::size_t> m_Missing;  // the places of binary values still to come, the next one last
};

}  // namespace Ashvane::Engine
