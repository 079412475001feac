/*
 * Takes the basic pieces of the encoding from the front of `m_Rest`: varints, runs of bytes and
 * sized content. Bytes that run out or don't fit raise an Error, which ends the reading of the
 * whole archive.
 */
#include "data/archive/ArchiveReader.h"

#include "engine/base/Error.h"

namespace Arhive {

using Ashvane::Engine::Error;

// An unknown field must still be consumed exactly, or the next tag would be read from the middle
// of its value. A wire type without a known size therefore has to throw.
void ArchiveReader::Skip(ArchiveWireType type) {
    switch (type) {
        case ArchiveWireType::Varint:
            TakeVarint();
            break;
        case ArchiveWireType::Bytes:
            TakeSized(type);
            break;
        case ArchiveWireType::Fixed32:
            TakeBytes(4);
            break;
        case ArchiveWireType::Fixed64:
            TakeBytes(8);
            break;
        default:
            throw Error("Unknown wire type to skip");
    }
}

void ArchiveReader::Expect(bool fits) {
    if (!fits) throw Error("Invalid Wireformat");
}

// The bytes AC 02 give 0x2C = 44, then 2 << 7 = 256, together 300.
std::uint64_t ArchiveReader::TakeVarint() {
    constexpr std::size_t Longest = 10;
    std::uint64_t value = 0;
    for (std::size_t i = 0; i < Longest; ++i) {
        if (i == m_Rest.size()) throw Error("TruncatedMessage");
        const auto byte = static_cast<std::uint8_t>(m_Rest[i]);
        value |= std::uint64_t(byte & 0x7F) << 7 * i;
        if (byte > 0x7F) continue;
        m_Rest.remove_prefix(i + 1);
        return value;
    }
    throw Error("MalformedVarint");
}

std::string_view ArchiveReader::TakeBytes(std::size_t size) {
    if (size > m_Rest.size()) throw Error("No enough buffer");
    const std::string_view bytes = m_Rest.substr(0, size);
    m_Rest.remove_prefix(size);
    return bytes;
}

std::string_view ArchiveReader::TakeSized(ArchiveWireType type) {
    Expect(type == ArchiveWireType::Bytes);
    return TakeBytes(static_cast<std::uint32_t>(TakeVarint()));
}

}  // namespace Arhive
