#include "data/archive/ArchiveWriter.h"

#include <array>
#include <bit>

namespace Arhive {

static_assert(std::endian::native == std::endian::little);

std::string ArchiveWriter::Take() {
    m_Bytes.resize(m_Size);
    return std::move(m_Bytes);
}

void ArchiveWriter::Grow(std::size_t size) { m_Bytes.resize(2 * (m_Size + size)); }

void ArchiveWriter::WriteText(std::uint32_t number, std::string_view text) {
    PutTag(number, ArchiveWireType::Bytes);
    PutVarint(text.size());
    text.copy(Room(text.size()), text.size());
    m_Size += text.size();
}

// Writes a length of several bytes in place of the single one, which moves the content back.
void ArchiveWriter::SetLongLength(std::size_t index, std::size_t size) {
    std::array<char, LongestVarint> length;
    const auto bytes = std::size_t(Encode(size, length.data()) - length.data());
    Room(bytes);
    char* const begin = m_Bytes.data() + index;
    std::memmove(begin + bytes, begin + 1, size);
    std::memcpy(begin, length.data(), bytes);
    m_Size += bytes - 1;
}

}  // namespace Arhive
