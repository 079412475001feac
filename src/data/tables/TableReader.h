#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <forward_list>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/tables/TableFormat.h"

namespace Tables {

// Reads a table file. Texts aren't copied but point into the file, which must stay in memory as long as they are used.
// Damaged bytes throw an Error and end the reading. The reader never reads beyond the end of the current record.
class TableReader {
public:
    explicit TableReader(std::string_view file);

    bool ConvertNewLine = false;  // turns a backslash and an n in texts into a line break

    void ReadHeader();
    bool ReadTag(std::uint32_t& tag);   // false at the end of the record or file
    void SkipFiled(std::uint32_t tag);  // skips the value of an unknown tag

    template <class T> void Read(T& value);                           // replaces `value`
    template <ITableSerializable T> void Read(std::vector<T>& list);  // appends all records of a list
    template <ITableSerializable T> void ReadFields(T& record);       // reads up to the end of the record

    bool IsDataEnough(std::size_t size) const { return size <= std::size_t(m_Bound - m_Position); }
    void ValidateDataBound(std::size_t size) const {
        if (!IsDataEnough(size)) FailOutOfBound();
    }
    void ConsumeData(std::size_t size) {
        ValidateDataBound(size);
        m_Position += size;
    }

    // Texts that had to be changed and therefore don't point into the file. Keep them as long as the records that were
    // read.
    std::shared_ptr<const std::forward_list<std::string>> ChangedTexts() const { return m_ChangedTexts; }

private:
    struct FieldOffset {
        std::uint32_t Tag;
        std::ptrdiff_t Offset;  // in bytes, from the beginning of the record
        void (*Read)(TableReader& reader, std::uint32_t tag, void* field);
    };

    [[noreturn]] static void FailOutOfBound();
    const char* Take(std::size_t size) {
        ConsumeData(size);
        return m_Position - size;
    }
    std::string_view ReadString();
    void ReadFields(std::span<const FieldOffset> offsets, char* record);
    template <class T> static std::vector<FieldOffset> OffsetsOf();
    template <class T> void ReadField(std::uint32_t tag, T& value);
    template <class T> void ReadElements(std::uint32_t tag, std::vector<T>& list);
    template <class T> void ReadBody(T& record);
    bool SkipTag(std::uint32_t tag) {  // skips the next tag if it equals this one
        if (!IsDataEnough(sizeof tag) || std::memcmp(m_Position, &tag, sizeof tag) != 0) return false;
        m_Position += sizeof tag;
        return true;
    }

    // Number of consecutive elements from here on.
    std::size_t CountElements(std::uint32_t tag, std::size_t size) const;

    const char* m_Position;
    const char* m_Bound;  // end of the current record, or of the file
    std::shared_ptr<std::forward_list<std::string>> m_ChangedTexts;
};

inline bool TableReader::ReadTag(std::uint32_t& tag) {
    if (!IsDataEnough(sizeof tag)) return false;
    Read(tag);
    return true;
}

template <class T> void TableReader::Read(T& value) {
    if constexpr (std::same_as<T, std::string_view>) {
        value = ReadString();
    } else if constexpr (ITableSerializable<T>) {
        value = T();
        ReadBody(value);
    } else if constexpr (std::same_as<T, bool>) {
        std::uint8_t byte = 0;
        Read(byte);
        value = byte != 0;
    } else {
        std::memcpy(&value, Take(sizeof value), sizeof value);
    }
}

template <ITableSerializable T> void TableReader::Read(std::vector<T>& list) {
    std::uint32_t count = 0;
    Read(count);
    // The count may be damaged, so it doesn't reserve more than eight times the remaining bytes. That is enough for
    // real rows, which take up to five times their bytes in the file.
    const std::size_t most = std::size_t(m_Bound - m_Position) * 8 / sizeof(T);
    if (list.empty()) list.reserve(std::min<std::size_t>(count, most));
    for (; count > 0; --count) ReadBody(list.emplace_back());
}

template <class T> void TableReader::ReadBody(T& record) {
    std::uint32_t size = 0;
    Read(size);
    ValidateDataBound(size);
    const char* const bound = std::exchange(m_Bound, m_Position + size);
    ReadFields(record);
    m_Bound = bound;
}

template <ITableSerializable T> void TableReader::ReadFields(T& record) {
    static const std::vector<FieldOffset> Offsets = OffsetsOf<T>();
    ReadFields(Offsets, reinterpret_cast<char*>(&record));
}

template <class T> std::vector<TableReader::FieldOffset> TableReader::OffsetsOf() {
    const T sample;
    std::vector<FieldOffset> offsets;
    Ashvane::Engine::ForEachMember<T>([&]<class C, class M>(std::string_view, M C::* member) {
        const char* const field = reinterpret_cast<const char*>(&(sample.*member));
        offsets.push_back({TagOf<M>(std::uint32_t(offsets.size())), field - reinterpret_cast<const char*>(&sample),
                           [](TableReader& reader, std::uint32_t tag, void* into) {
                               reader.ReadField(tag, *static_cast<M*>(into));
                           }});
    });
    return offsets;
}

template <class T> void TableReader::ReadField(std::uint32_t tag, T& value) {
    if constexpr (!IsList<T>) {
        Read(value);
    } else if constexpr (ITableSerializable<typename T::value_type>) {
        Read(value);
    } else {
        ReadElements(tag, value);
    }
}

// Each element has its own tag. The elements of a list usually follow each other.
template <class T> void TableReader::ReadElements(std::uint32_t tag, std::vector<T>& list) {
    if constexpr (!std::same_as<T, std::string_view>) list.reserve(list.size() + CountElements(tag, sizeof(T)));
    do {
        T element{};
        Read(element);
        list.push_back(element);
    } while (SkipTag(tag));
}

}  // namespace Tables
