/*
 * Decodes the table format with a position that only moves forward and a bound that narrows to the
 * current record. The fields of a record are found by their tags in a list of offsets that is
 * computed once for each row type, so their order is free and unknown ones are skipped. Texts are
 * views into the file, or into a shared list when they had to be changed.
 */
#include "data/tables/TableReader.h"

#include <array>
#include <bit>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace Tables {

using Ashvane::Engine::Error;

// Numbers are copied byte for byte from the file, which only works on a machine with the same byte
// order.
static_assert(std::endian::native == std::endian::little);

TableReader::TableReader(std::string_view file)
    : m_Position(file.data()),
      m_Bound(file.data() + file.size()),
      m_ChangedTexts(std::make_shared<std::forward_list<std::string>>()) {}

void TableReader::FailOutOfBound() { throw Error("Out of struct bound"); }

void TableReader::ReadHeader() {
    std::string_view magic;
    Read(magic);
    if (magic != FileMagic) throw Error("Invalid table file");
    std::uint32_t version = 0;
    Read(version);
    if (version != FileVersion) throw Error("Invalid table version");
}

void TableReader::ReadFields(std::span<const FieldOffset> offsets, char* record) {
    for (std::uint32_t tag = 0; ReadTag(tag);) {
        const std::size_t index = tag & 0xFFFF;
        // The whole tag is compared, not just the index: a field that is stored with another type
        // is skipped and keeps its default, instead of being read with the wrong size.
        if (index >= offsets.size() || offsets[index].Tag != tag) {
            SkipFiled(tag);
            continue;
        }
        char* const field = record + offsets[index].Offset;
        switch (FieldType(tag >> 16)) {  // the most frequent types, without a call
            case FieldType::Int32:
            case FieldType::Float:
            case FieldType::Enum:
                std::memcpy(field, Take(4), 4);
                break;
            default:
                offsets[index].Read(*this, tag, field);
        }
    }
}

std::string_view TableReader::ReadString() {
    std::uint32_t size = 0;
    Read(size);
    const std::string_view stored(Take(size), size);
    const bool hasNewLine = ConvertNewLine && stored.find("\\n") != stored.npos;
    if (!hasNewLine && Ashvane::Engine::IsValidUtf8(stored)) return stored;
    // The nodes of a forward_list never move, so views of earlier texts stay valid while more are
    // added.
    std::string& text = m_ChangedTexts->emplace_front(Ashvane::Engine::ValidUtf8(stored));
    for (std::size_t at = 0; hasNewLine && (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}

// Looks ahead without moving, so that `ReadElements` can reserve once. The first tag has already
// been read, so the position is at the first value. With 4-byte elements a step is 8: the second
// tag is at 8 - 4 = 4, and its value must end within 8 + 4 = 12 bytes.
std::size_t TableReader::CountElements(std::uint32_t tag, std::size_t size) const {
    const std::size_t left = std::size_t(m_Bound - m_Position), step = sizeof tag + size;
    std::size_t found = 1;
    while (found * step + size <= left && std::memcmp(m_Position + found * step - sizeof tag, &tag, sizeof tag) == 0) {
        ++found;
    }
    return found;
}

void TableReader::SkipFiled(std::uint32_t tag) {
    // Bytes of a value by its type. 0 for values that are stored with their size, and for types that can't be skipped.
    static constexpr std::array<std::uint8_t, 13> Sizes = {0, 2, 4, 8, 2, 4, 8, 4, 0, 1, 4, 0, 8};
    constexpr auto String = std::uint32_t(FieldType::String), Struct = std::uint32_t(FieldType::Struct);

    std::uint32_t type = tag >> 16, count = 1;
    if (type == ListOffset + Struct) {
        Read(count);
    } else if (type > ListOffset && type < ListOffset + Struct) {
        // Each element of such a list has its own tag, so this skips one value, and the caller
        // meets the next element as a new tag.
        type -= ListOffset;
    }
    if (type == String || type == ListOffset + Struct) {
        for (std::uint32_t size = 0; count > 0; --count) {
            Read(size);
            ConsumeData(size);
        }
    } else if (type < Sizes.size() && Sizes[type] > 0) {
        ConsumeData(Sizes[type]);
    } else {
        throw Error("Invalid tag type");
    }
}

}  // namespace Tables
