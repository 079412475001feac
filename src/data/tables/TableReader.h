#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "data/tables/TableFormat.h"

namespace Tables {

// Reads a table file, or one record in it. Whatever is wrong with the bytes is thrown as an Error, and nothing beyond
// the end of the record at hand is ever read.
class TableReader {
public:
    explicit TableReader(std::string_view file);  // the whole file, which the caller keeps

    bool ConvertNewLine = false;  // whether a backslash and an n in a text become a new line

    void ReadHeader();
    bool ReadTag(std::uint32_t& tag);   // false at the end
    void SkipFiled(std::uint32_t tag);  // the value that follows a tag that nobody knows

    template <class T> void Read(T& value);              // replaces the value
    template <class T> void Read(std::vector<T>& list);  // appends what follows one tag: an element, or all records
    template <ITableSerializable T> void ReadFields(T& record);  // up to the end

    bool IsDataEnough(std::size_t size) const { return size <= std::size_t(m_Bound - m_Position); }
    void ValidateDataBound(std::size_t size) const;
    void ConsumeData(std::size_t size);

private:
    TableReader(const TableReader& parent, std::size_t size);

    struct FieldPlace {
        std::uint32_t Tag;
        std::ptrdiff_t Offset;  // from the beginning of the record
        void (*Read)(TableReader& reader, void* field);
    };
    void ReadFields(std::span<const FieldPlace> places, char* record);
    void ReadString(std::string& text);
    template <class T> void ReadRecords(std::vector<T>& list);
    template <class T> void ReadBody(T& record);

    const char* m_Position;
    const char* m_Bound;
};

[[noreturn]] void FailOutOfBound();

inline void TableReader::ValidateDataBound(std::size_t size) const {
    if (!IsDataEnough(size)) FailOutOfBound();
}

inline void TableReader::ConsumeData(std::size_t size) {
    ValidateDataBound(size);
    m_Position += size;
}

inline bool TableReader::ReadTag(std::uint32_t& tag) {
    if (!IsDataEnough(sizeof tag)) return false;
    Read(tag);
    return true;
}

template <class T> void TableReader::Read(T& value) {
    if constexpr (std::same_as<T, std::string>) {
        ReadString(value);
    } else if constexpr (ITableSerializable<T>) {
        value = T();
        ReadBody(value);
    } else if constexpr (std::same_as<T, bool>) {
        std::uint8_t byte = 0;
        Read(byte);
        value = byte != 0;
    } else {
        const char* const bytes = m_Position;
        ConsumeData(sizeof value);
        std::memcpy(&value, bytes, sizeof value);
    }
}

template <class T> void TableReader::Read(std::vector<T>& list) {
    if constexpr (ITableSerializable<T>) {
        ReadRecords(list);
    } else {
        T element{};
        Read(element);
        list.push_back(std::move(element));
    }
}

template <class T> void TableReader::ReadRecords(std::vector<T>& list) {
    std::uint32_t count = 0;
    Read(count);
    // The number may be wrong, so it reserves no more memory than the file has bytes left.
    if (list.empty()) list.reserve(std::min<std::size_t>(count, std::size_t(m_Bound - m_Position) / sizeof(T)));
    for (; count > 0; --count) ReadBody(list.emplace_back());
}

template <class T> void TableReader::ReadBody(T& record) {
    std::uint32_t size = 0;
    Read(size);
    ValidateDataBound(size);
    TableReader body(*this, size);
    body.ReadFields(record);
    m_Position = body.m_Position;
}

template <ITableSerializable T> void TableReader::ReadFields(T& record) {
    static const std::vector<FieldPlace> Places = [] {
        const T sample;
        std::vector<FieldPlace> places;
        Ashvane::Engine::ForEachMember<T>([&]<class C, class M>(std::string_view, M C::* member) {
            const char* const field = reinterpret_cast<const char*>(&(sample.*member));
            places.push_back({TagOf<M>(std::uint32_t(places.size())), field - reinterpret_cast<const char*>(&sample),
                              [](TableReader& reader, void* into) { reader.Read(*static_cast<M*>(into)); }});
        });
        return places;
    }();
    ReadFields(Places, reinterpret_cast<char*>(&record));
}

}  // namespace Tables
