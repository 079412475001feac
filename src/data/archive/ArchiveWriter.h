/*
 * Encodes a record into one growing buffer, in the order of its described members. `Marshal`
 * numbers the members, `WriteField` picks the encoding by type, and nested records come back to
 * `Marshal` through `WriteBytes`. All methods append at `m_Size`; the bytes behind it are spare
 * room with no meaning until they are written. `Take` comes last: it cuts off the spare room and
 * moves the buffer out.
 */
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "data/archive/ArchiveFormat.h"

namespace Arhive {

class ArchiveWriter {
public:
    template <IArchiveRecord Record> void Marshal(const Record& record) {
        std::uint32_t number = 0;
        Ashvane::Engine::ForEachMember<Record>(
            [&](std::string_view, auto member) { WriteField(++number, record.*member); });
    }
    std::string Take();

private:
    template <class T> void WriteField(std::uint32_t number, const T& value);
    template <class T> void WriteNumber(std::uint32_t number, T value);
    template <class T> void WriteList(std::uint32_t number, const std::vector<T>& list);
    template <class F> void WriteBytes(std::uint32_t number, F&& writeContent);
    void WriteText(std::uint32_t number, std::string_view text);
    void SetLongLength(std::size_t index, std::size_t size);

    // Three bits hold the wire type, so field 3 with Bytes gives 3 << 3 | 2 = 26. From field 16
    // on, the tag is at least 128 and takes two bytes.
    static constexpr std::uint32_t Tag(std::uint32_t number, ArchiveWireType type) {
        return number << 3 | std::uint32_t(type);
    }
    void PutTag(std::uint32_t number, ArchiveWireType type) { PutVarint(Tag(number, type)); }
    void PutVarint(std::uint64_t value) { m_Size = std::size_t(Encode(value, Room(LongestVarint)) - m_Bytes.data()); }
    static char* Encode(std::uint64_t value, char* next) {  // returns the end of the written bytes
        // 300 becomes AC 02: the low seven bits 0x2C with the high bit set, then 300 >> 7 = 2. The
        // loop below would give the same bytes.
        if (value > 0x7F && value < 1 << 14) {              // the common case: most numbers of a save take two bytes
            next[0] = static_cast<char>(value | 0x80);
            next[1] = static_cast<char>(value >> 7);
            return next + 2;
        }
        for (; value > 0x7F; value >>= 7) *next++ = static_cast<char>(value | 0x80);
        *next = static_cast<char>(value);
        return next + 1;
    }
    template <class T> void PutFixed(T value) {
        std::memcpy(Room(sizeof value), &value, sizeof value);
        m_Size += sizeof value;
    }
    // Does not advance `m_Size`; the caller does so after writing. The pointer holds only until
    // the next call, since growing may move the buffer.
    char* Room(std::size_t size) {  // makes room for `size` more bytes and returns their beginning
        if (m_Bytes.size() - m_Size < size) Grow(size);
        return m_Bytes.data() + m_Size;
    }
    void Grow(std::size_t size);

    static constexpr std::size_t LongestVarint = 10, UsualSize = 32768;

    std::string m_Bytes = std::string(UsualSize, '\0');
    std::size_t m_Size = 0;  // number of bytes that are written
};

template <class T> void ArchiveWriter::WriteField(std::uint32_t number, const T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
        // A zero is left out, and the reader then keeps what the member held before. Records
        // therefore have to be read into objects whose numbers start at zero.
        if (value != 0) WriteNumber(number, value);
    } else if constexpr (std::same_as<T, std::string>) {
        if (!value.empty()) WriteText(number, value);
    } else if constexpr (IsOptional<T>) {
        if (value) WriteField(number, *value);
    } else if constexpr (IsList<T>) {
        WriteList(number, value);
    } else {
        WriteBytes(number, [&] { Marshal(value); });
    }
}

// The room asked for up front covers the tag and the value together, so `next` stays valid through
// both writes.
template <class T> void ArchiveWriter::WriteNumber(std::uint32_t number, T value) {
    constexpr auto Fixed = sizeof(T) == 4 ? ArchiveWireType::Fixed32 : ArchiveWireType::Fixed64;
    // A local pointer is faster: after each byte written through m_Bytes, the compiler would have to load the members
    // again.
    char* next = Room(2 * LongestVarint);
    // As a varint, a negative int would be extended to 64 bits and take ten bytes; at fixed width
    // it takes four.
    if (std::is_floating_point_v<T> || value < T()) {
        next = Encode(Tag(number, Fixed), next);
        std::memcpy(next, &value, sizeof value);
        next += sizeof value;
    } else {
        next = Encode(Tag(number, ArchiveWireType::Varint), next);
        next = Encode(static_cast<std::uint64_t>(value), next);
    }
    m_Size = std::size_t(next - m_Bytes.data());
}

template <class T> void ArchiveWriter::WriteList(std::uint32_t number, const std::vector<T>& list) {
    if constexpr (std::same_as<T, std::string>) {
        // Goes straight to `WriteText`, past the check for empty texts in `WriteField`, so that
        // empty elements keep their place in the list.
        for (const std::string& text : list) WriteText(number, text);
    } else if constexpr (!std::is_arithmetic_v<T>) {
        for (const T& record : list) WriteField(number, record);
    } else {
        WriteBytes(number, [&] {
            for (const T element : list) {
                // Bools are stored as one raw byte each and floats at fixed width.
                // `ArchiveReader::ReadList` makes the same distinction, so both must change
                // together.
                if constexpr (std::is_integral_v<T> && !std::same_as<T, bool>) {
                    // The unsigned type of the same width keeps a negative 32-bit element at five
                    // bytes instead of ten.
                    PutVarint(static_cast<std::make_unsigned_t<T>>(element));
                } else {
                    PutFixed(element);
                }
            }
        });
    }
}

// Leaves the field out when its content is empty. One byte is reserved for the length, which is enough for most fields.
template <class F> void ArchiveWriter::WriteBytes(std::uint32_t number, F&& writeContent) {
    const std::size_t begin = m_Size;
    PutTag(number, ArchiveWireType::Bytes);
    // An index rather than a pointer, because writing the content may move the buffer.
    const std::size_t length = m_Size;
    PutVarint(0);
    writeContent();
    const std::size_t size = m_Size - length - 1;
    if (size == 0) {
        // Going back to `begin` drops the tag as well as the length; later fields overwrite both.
        m_Size = begin;
    } else if (size <= 0x7F) {
        m_Bytes[length] = static_cast<char>(size);
    } else {
        // Content of 200 bytes needs the length C8 01, so it moves back by one byte.
        SetLongLength(length, size);
    }
}

}  // namespace Arhive
