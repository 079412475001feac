/*
 * Builds the hash index behind `RowMap` by linear probing, and raises the error for a key that
 * must exist.
 */
#include "data/tables/RowMap.h"

#include <fmt/format.h>

#include <bit>

#include "engine/base/Error.h"

namespace Tables {

void RowIndex::Reserve(std::size_t rows) {
    // At least one slot stays empty and so ends every search: 3 rows give bit_ceil(7) = 8 slots.
    m_Slots.assign(std::bit_ceil(2 * rows + 1), {});
    m_Mask = m_Slots.size() - 1;
}

void RowIndex::Set(int key, const void* row) {
    std::size_t i = Begin(key);
    while (m_Slots[i].Row != nullptr && m_Slots[i].Key != key) i = (i + 1) & m_Mask;
    m_Slots[i] = {key, row};
}

void FailMissingRow(std::string_view map, int key) {
    throw Ashvane::Engine::Error(fmt::format("{} has no row {}", map, key));
}

}  // namespace Tables
