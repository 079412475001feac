/*
 * Decodes a record by walking its bytes once, from tag to tag. `Unmarshal` matches each tag with a
 * described member, and `ReadField` picks the decoding by the member's type. Nested records and
 * lists of numbers get a reader of their own that sees only their bytes, so "until nothing is
 * left" also marks their end. The readers only view the bytes, while texts and numbers are stored
 * in the record.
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
#include "engine/base/Text.h"

namespace Arhive {

// Reads archives of `ArchiveWriter`, also those of later versions of the game. Throws an Error for damaged bytes.
class ArchiveReader {
public:
    explicit ArchiveReader(std::string_view bytes) : m_Rest(bytes) {}  // the caller keeps the bytes alive

    // Reads all remaining fields. Unknown fields are skipped, missing ones keep their values in `record`.
    template <IArchiveRecord Record> void Unmarshal(Record& record);

private:
    template <class T> void ReadField(ArchiveWireType type, T& value);
    template <class T> void ReadNumber(ArchiveWireType type, T& value);
    template <class T> void ReadList(ArchiveWireType type, std::vector<T>& list);
    void Skip(ArchiveWireType type);

    static void Expect(bool fits);
    std::uint64_t TakeVarint();
    std::string_view TakeBytes(std::size_t size);
    std::string_view TakeSized(ArchiveWireType type);
    template <class T> T TakeFixed() {
        T value;
        std::memcpy(&value, TakeBytes(sizeof value).data(), sizeof value);
        return value;
    }

    std::string_view m_Rest;
};

template <IArchiveRecord Record> void ArchiveReader::Unmarshal(Record& record) {
    while (!m_Rest.empty()) {
        // A tag of 26 is 3 * 8 + 2: field 3 with wire type Bytes.
        const auto tag = static_cast<std::uint32_t>(TakeVarint());
        const ArchiveWireType type{tag & 7};
        std::uint32_t number = 0;
        bool known = false;
        // Visits the members in the order of their DESCRIBE line, counting from 1. Fields may
        // therefore come in any order, at the price of one pass over the members for each.
        Ashvane::Engine::ForEachMember<Record>([&](std::string_view, auto member) {
            if (++number != tag >> 3) return;
            ReadField(type, record.*member);
            known = true;
        });
        if (!known) Skip(type);
    }
}

template <class T> void ArchiveReader::ReadField(ArchiveWireType type, T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
        ReadNumber(type, value);
    } else if constexpr (IsList<T>) {
        ReadList(type, value);
    } else if (const std::string_view bytes = TakeSized(type); !bytes.empty()) {
        if constexpr (std::same_as<T, std::string>) {
            value = Ashvane::Engine::ValidUtf8(bytes);
        } else if constexpr (IsOptional<T>) {
            // An existing value is kept, so a field that occurs twice is merged into one record.
            if (!value) value.emplace();
            ArchiveReader(bytes).Unmarshal(*value);
        } else {
            ArchiveReader(bytes).Unmarshal(value);
        }
    }
}

template <class T> void ArchiveReader::ReadNumber(ArchiveWireType type, T& value) {
    constexpr auto Fixed = sizeof(T) == 4 ? ArchiveWireType::Fixed32 : ArchiveWireType::Fixed64;
    if constexpr (std::is_floating_point_v<T>) {
        // A wire type that doesn't suit the member counts as damage; the value is not converted.
        Expect(type == Fixed);
        value = TakeFixed<T>();
    } else if (std::is_signed_v<T> && type == Fixed) {
        // The writer stores negative numbers at fixed width and the others as varints, so a signed
        // member has to accept both.
        value = TakeFixed<T>();
    } else {
        Expect(type == ArchiveWireType::Varint);
        value = static_cast<T>(TakeVarint());
    }
}

// Appends to the list, since texts and records arrive as one field for each element. The list
// should be empty beforehand, or its old elements stay in front.
template <class T> void ArchiveReader::ReadList(ArchiveWireType type, std::vector<T>& list) {
    const std::string_view bytes = TakeSized(type);
    if constexpr (std::same_as<T, std::string>) {
        list.push_back(Ashvane::Engine::ValidUtf8(bytes));
    } else if constexpr (!std::is_arithmetic_v<T>) {
        ArchiveReader(bytes).Unmarshal(list.emplace_back());
    } else {
        ArchiveReader elements(bytes);
        while (!elements.m_Rest.empty()) {
            if constexpr (std::same_as<T, bool>) {
                list.push_back(elements.TakeFixed<std::uint8_t>() != 0);
            } else if constexpr (std::is_floating_point_v<T>) {
                list.push_back(elements.TakeFixed<T>());
            } else {
                // Negative elements come as varints of their unsigned value: for a 32-bit int,
                // 4294967295 turns back into -1.
                list.push_back(static_cast<T>(elements.TakeVarint()));
            }
        }
    }
}

}  // namespace Arhive
