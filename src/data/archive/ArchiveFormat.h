#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/data/Describe.h"

// The encoding of archives. A record is a sequence of fields, each with a tag: field number times 8 plus wire type.
//
//     number above 0     Varint: seven bits per byte, lowest first; the high bit is set on all bytes but the last
//     number below 0     Fixed32 or Fixed64
//     float, double      Fixed32, Fixed64
//     text, record       Bytes: their count as a varint, then the bytes
//     list of numbers    one field of Bytes for the whole list
//     any other list     one field of Bytes for each element
//
// Zeros, empty texts and lists, and records without any fields are left out. Everything is little-endian.
namespace Arhive {

enum class ArchiveWireType : std::uint32_t { None, Varint, Bytes, Zigzag32, Zigzag64, Fixed32, Fixed64 };

template <class T>
concept IArchiveRecord = Ashvane::Engine::IsDescribed<T>;

template <class T> constexpr bool IsList = false;
template <class T> constexpr bool IsList<std::vector<T>> = true;
template <class T> constexpr bool IsOptional = false;
template <class T> constexpr bool IsOptional<std::optional<T>> = true;

}  // namespace Arhive
