#include "data/tables/TableReader.h"

#include <array>
#include <bit>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace Tables {

using Ashvane::Engine::Error;
using Ashvane::Engine::ValidUtf8;

static_assert(std::endian::native == std::endian::little);

void FailOutOfBound() { throw Error("Out of struct bound"); }

TableReader::TableReader(std::string_view file) : m_Position(file.data()), m_Bound(file.data() + file.size()) {}

TableReader::TableReader(const TableReader& parent, std::size_t size)
    : ConvertNewLine(parent.ConvertNewLine), m_Position(parent.m_Position), m_Bound(parent.m_Position + size) {}

void TableReader::ReadHeader() {
    std::string magic;
    Read(magic);
    if (magic != FileMagic) throw Error("Invalid table file");
    std::uint32_t version = 0;
    Read(version);
    if (version != FileVersion) throw Error("Invalid table version");
}

void TableReader::ReadFields(std::span<const FieldPlace> places, char* record) {
    for (std::uint32_t tag = 0; ReadTag(tag);) {
        const std::size_t index = tag & 0xFFFF;
        if (index < places.size() && places[index].Tag == tag) {
            places[index].Read(*this, record + places[index].Offset);
        } else {
            SkipFiled(tag);
        }
    }
}

void TableReader::ReadString(std::string& text) {
    std::uint32_t size = 0;
    Read(size);
    const char* const bytes = m_Position;
    ConsumeData(size);
    text = ValidUtf8({bytes, size});
    if (!ConvertNewLine) return;
    for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos; ++at) text.replace(at, 2, "\n");
}

void TableReader::SkipFiled(std::uint32_t tag) {
    // Bytes of a value by its type; 0 for those that say their own size, and for what can't be skipped.
    static constexpr std::array<std::uint8_t, 13> Sizes = {0, 2, 4, 8, 2, 4, 8, 4, 0, 1, 4, 0, 8};
    constexpr auto String = std::uint32_t(FieldType::String), Struct = std::uint32_t(FieldType::Struct);

    std::uint32_t type = tag >> 16, count = 1;
    if (type == ListOffset + Struct) {
        Read(count);
    } else if (type > ListOffset && type < ListOffset + Struct) {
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
