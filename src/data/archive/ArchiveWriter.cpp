#include "data/archive/ArchiveWriter.h"

#include <bit>

namespace Arhive {

static_assert(std::endian::native == std::endian::little);

void ArchiveWriter::WriteText(std::uint32_t number, std::string_view text) {
    PutTag(number, ArchiveWireType::Bytes);
    PutVarint(text.size());
    m_Bytes += text;
}

// One byte was left for the length of what follows it. Longer ones push the content aside.
void ArchiveWriter::SetLength(std::size_t place) {
    const std::size_t size = m_Bytes.size() - place - 1;
    if (size <= 0x7F) {
        m_Bytes[place] = static_cast<char>(size);
        return;
    }
    ArchiveWriter length;
    length.PutVarint(size);
    m_Bytes.replace(place, 1, length.m_Bytes);
}

}  // namespace Arhive
