/*
 * Builds a table file in memory: the constructor writes the header, each `WriteTable` call appends
 * one table, and `Take` hands out the bytes. Rows are written member by member in the order of
 * their description, which also gives each field the index in its tag.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/tables/TableFormat.h"

namespace Tables {

// Packs tables into the file that the game reads. Used by tools and tests only.
class TableWriter {
public:
    TableWriter();

    template <class Row> void WriteTable(std::string_view name, const std::vector<Row>& rows);

    // Moves the bytes out together with the header, so this is the last call on a writer.
    std::string Take() { return std::move(m_Bytes); }

private:
    template <class T> void Write(const T& value);
    template <class T> void WriteRecord(const T& record);
    template <class T> void WriteField(std::uint32_t index, const T& value, const T& byDefault);

    std::string m_Bytes;
};

inline TableWriter::TableWriter() {
    Write(FileMagic);
    Write(FileVersion);
}

// The name must be that of a list in `Table`, or the game skips the whole table when loading.
template <class Row> void TableWriter::WriteTable(std::string_view name, const std::vector<Row>& rows) {
    Write(TableTag);
    Write(name);
    Write(static_cast<std::uint32_t>(rows.size()));
    for (const Row& row : rows) Write(row);
}

template <class T> void TableWriter::Write(const T& value) {
    if constexpr (std::same_as<T, std::string_view>) {
        Write(static_cast<std::uint32_t>(value.size()));
        m_Bytes += value;
    } else if constexpr (ITableSerializable<T>) {
        WriteRecord(value);
    } else {
        m_Bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
}

template <class T> void TableWriter::WriteRecord(const T& record) {
    const std::size_t begin = m_Bytes.size();
    Write(std::uint32_t(0));  // placeholder for the size, which is known at the end
    const T defaults;
    std::uint32_t index = 0;
    // The index also counts fields that are left out, so it stays the member's place in the
    // description.
    Ashvane::Engine::ForEachMember<T>(
        [&](std::string_view, auto member) { WriteField(index++, record.*member, defaults.*member); });
    // The size doesn't include its own 4 bytes: a row with a single changed int stores 4 for the
    // tag + 4 for the value = 8.
    const auto size = static_cast<std::uint32_t>(m_Bytes.size() - begin - sizeof(std::uint32_t));
    m_Bytes.replace(begin, sizeof size, reinterpret_cast<const char*>(&size), sizeof size);
}

template <class T> void TableWriter::WriteField(std::uint32_t index, const T& value, const T& byDefault) {
    if constexpr (IsList<T>) {
        for (const auto& element : value) {
            Write(TagOf<T>(index));
            Write(element);
        }
    } else if (value != byDefault) {
        // A default can be left out because the reader fills a newly constructed row, which
        // already has that value.
        Write(TagOf<T>(index));
        Write(value);
    }
}

}  // namespace Tables
