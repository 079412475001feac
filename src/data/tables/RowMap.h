#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace Tables {

// Finds a row by a number, usually with one access: an open-addressing hash table, at most half full.
class RowIndex {
public:
    const void* Find(int key) const {  // nullptr when there is no such row
        for (std::size_t i = Begin(key);; i = (i + 1) & m_Mask) {
            if (m_Slots[i].Key == key || m_Slots[i].Row == nullptr) return m_Slots[i].Row;
        }
    }
    void Reserve(std::size_t rows);
    void Set(int key, const void* row);

private:
    struct Slot {
        int Key = 0;
        const void* Row = nullptr;
    };

    // Consecutive keys get adjacent slots.
    std::size_t Begin(int key) const { return static_cast<std::size_t>(key) & m_Mask; }

    std::vector<Slot> m_Slots{1};
    std::size_t m_Mask = 0;  // number of slots, a power of two, minus one
};

[[noreturn]] void FailMissingRow(std::string_view map, int key);

// Maps the values of one field to the rows of a table. When several rows have the same value, the last one is found.
template <auto Field> class RowMap;

template <class R, class K, K R::* Field> class RowMap<Field> {
public:
    using Row = R;

    const Row* Find(K key) const {  // nullptr when there is no such row
        return static_cast<const Row*>(m_Index.Find(static_cast<int>(key)));
    }
    const Row& At(K key) const {  // for keys that must exist: throws for a missing row
        const Row* const row = Find(key);
        if (row == nullptr) FailMissingRow(m_Name, static_cast<int>(key));
        return *row;
    }

    void Fill(std::string_view name, const std::vector<Row>& rows) {  // the rows must stay where they are in memory
        m_Name = name;
        m_Index.Reserve(rows.size());
        for (const Row& row : rows) m_Index.Set(static_cast<int>(row.*Field), &row);
    }

private:
    std::string_view m_Name;
    RowIndex m_Index;
};

}  // namespace Tables
