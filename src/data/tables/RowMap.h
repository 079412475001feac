#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace Tables {

// Finds a row by a number, mostly at the first look: an open hash table, at most half full.
class RowIndex {
public:
    const void* Find(int key) const {  // nullptr when there is none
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

    std::size_t Begin(int key) const { return static_cast<std::size_t>(key) & m_Mask; }  // neighbours stay together

    std::vector<Slot> m_Slots{1};
    std::size_t m_Mask = 0;  // their number, which is a power of two, less one
};

[[noreturn]] void FailMissingRow(std::string_view map, int key);

// The rows of one table by one of their fields. Where several have the same value, the last one counts.
template <auto Field> class RowMap;

template <class R, class K, K R::* Field> class RowMap<Field> {
public:
    using Row = R;

    const Row* Find(K key) const {  // nullptr when there is none
        return static_cast<const Row*>(m_Index.Find(static_cast<int>(key)));
    }
    const Row& At(K key) const {  // for keys that must be there: throws when one isn't
        const Row* const row = Find(key);
        if (row == nullptr) FailMissingRow(m_Name, static_cast<int>(key));
        return *row;
    }

    void Fill(std::string_view name, const std::vector<Row>& rows) {  // which stay where they are
        m_Name = name;
        m_Index.Reserve(rows.size());
        for (const Row& row : rows) m_Index.Set(static_cast<int>(row.*Field), &row);
    }

private:
    std::string_view m_Name;
    RowIndex m_Index;
};

}  // namespace Tables
