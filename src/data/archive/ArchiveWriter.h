#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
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
    std::string Take() { return std::move(m_Bytes); }

private:
    template <class T> void WriteField(std::uint32_t number, const T& value);
    template <class T> void WriteNumber(std::uint32_t number, T value);
    template <class T> void WriteList(std::uint32_t number, const std::vector<T>& list);
    template <class F> void WriteBytes(std::uint32_t number, F&& writeContent);
    void WriteText(std::uint32_t number, std::string_view text);
    void SetLength(std::size_t place);

    void PutTag(std::uint32_t number, ArchiveWireType type) { PutVarint(number << 3 | std::uint32_t(type)); }
    void PutVarint(std::uint64_t value) {
        for (; value > 0x7F; value >>= 7) m_Bytes += static_cast<char>(value | 0x80);
        m_Bytes += static_cast<char>(value);
    }
    template <class T> void PutFixed(T value) { m_Bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }

    std::string m_Bytes;
};

template <class T> void ArchiveWriter::WriteField(std::uint32_t number, const T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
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

template <class T> void ArchiveWriter::WriteNumber(std::uint32_t number, T value) {
    constexpr auto Fixed = sizeof(T) == 4 ? ArchiveWireType::Fixed32 : ArchiveWireType::Fixed64;
    if (std::is_floating_point_v<T> || value < T()) {
        PutTag(number, Fixed);
        PutFixed(value);
    } else {
        PutTag(number, ArchiveWireType::Varint);
        PutVarint(static_cast<std::uint64_t>(value));
    }
}

template <class T> void ArchiveWriter::WriteList(std::uint32_t number, const std::vector<T>& list) {
    if constexpr (std::same_as<T, std::string>) {
        for (const std::string& text : list) WriteText(number, text);
    } else if constexpr (!std::is_arithmetic_v<T>) {
        for (const T& record : list) WriteField(number, record);
    } else {
        WriteBytes(number, [&] {
            for (const T element : list) {
                if constexpr (std::is_integral_v<T> && !std::same_as<T, bool>) {
                    PutVarint(static_cast<std::make_unsigned_t<T>>(element));
                } else {
                    PutFixed(element);
                }
            }
        });
    }
}

// Leaves the field out when nothing is written.
template <class F> void ArchiveWriter::WriteBytes(std::uint32_t number, F&& writeContent) {
    const std::size_t begin = m_Bytes.size();
    PutTag(number, ArchiveWireType::Bytes);
    const std::size_t length = m_Bytes.size();
    m_Bytes += '\0';
    writeContent();
    if (m_Bytes.size() > length + 1) {
        SetLength(length);
    } else {
        m_Bytes.resize(begin);
    }
}

}  // namespace Arhive
