#pragma once

#include <concepts>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/data/Describe.h"

// How the tables are packed into one file. Everything is little-endian, without padding:
//
//     file      FileMagic as a string, FileVersion, tables
//     table     TableTag, its name as a string, number of rows, rows
//     row       its size in bytes, then its fields in any order; fields with their default value may be left out
//     field     tag, value; a list has a tag and a value for each element
//     string    number of bytes, UTF-8
//
// A tag has the type of the value, and the index of the field in the description of its row.
namespace Tables {

constexpr std::string_view FileMagic = "\x54\x41\x42\x54\x4F\x59";
constexpr std::uint32_t FileVersion = 4;

enum class FieldType : std::uint32_t {
    None,
    Int16,
    Int32,
    Int64,
    UInt16,
    UInt32,
    UInt64,
    Float,
    String,
    Bool,
    Enum,  // stored like Int32
    Struct,
    Double
};
constexpr std::uint32_t ListOffset = 100;  // added to the type of the elements to get the type of a list

constexpr std::uint32_t MakeTag(std::uint32_t type, std::uint32_t index) { return type << 16 | index; }
constexpr std::uint32_t TableTag = MakeTag(ListOffset + std::uint32_t(FieldType::Struct), 0);

// A record that can be stored in a table file: any described type.
template <class T>
concept ITableSerializable = Ashvane::Engine::IsDescribed<T>;

template <class T> constexpr bool IsList = false;
template <class T> constexpr bool IsList<std::vector<T>> = true;

template <class T> constexpr FieldType TypeOfField() {
    if constexpr (std::same_as<T, bool>) return FieldType::Bool;
    if constexpr (std::same_as<T, std::string_view>) return FieldType::String;
    if constexpr (std::is_enum_v<T>) return FieldType::Enum;
    if constexpr (ITableSerializable<T>) return FieldType::Struct;
    if constexpr (std::same_as<T, std::int16_t>) return FieldType::Int16;
    if constexpr (std::same_as<T, std::int32_t>) return FieldType::Int32;
    if constexpr (std::same_as<T, std::int64_t>) return FieldType::Int64;
    if constexpr (std::same_as<T, std::uint16_t>) return FieldType::UInt16;
    if constexpr (std::same_as<T, std::uint32_t>) return FieldType::UInt32;
    if constexpr (std::same_as<T, std::uint64_t>) return FieldType::UInt64;
    if constexpr (std::same_as<T, float>) return FieldType::Float;
    if constexpr (std::same_as<T, double>) return FieldType::Double;
}

template <class T> constexpr std::uint32_t TagOf(std::uint32_t index) {
    if constexpr (IsList<T>) {
        return MakeTag(ListOffset + std::uint32_t(TypeOfField<typename T::value_type>()), index);
    } else {
        return MakeTag(std::uint32_t(TypeOfField<T>()), index);
    }
}

}  // namespace Tables
