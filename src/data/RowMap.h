#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

namespace Tables {

[[noreturn]] void FailMissingRow(std::string_view map, int key);

// The rows of one table by one of their fields. Where several have the same value, the last one counts.
template <auto Field> class RowMap;

template <class R, class K, K R::* Field> class RowMap<Field> {
public:
    using Row = R;

    const Row* Find(K key) const {  // nullptr when there is none
        const auto found = m_Rows.find(key);
        return found == m_Rows.end() ? nullptr : found->second;
    }
    const Row& At(K key) const {  // for keys that must be there: throws when one isn't
        const Row* const row = Find(key);
        if (row == nullptr) FailMissingRow(m_Name, static_cast<int>(key));
        return *row;
    }

    void Fill(std::string_view name, const std::vector<Row>& rows) {  // which stay where they are
        m_Name = name;
        m_Rows.reserve(rows.size());
        for (const Row& row : rows) m_Rows[row.*Field] = &row;
    }

private:
    std::string_view m_Name;
    std::unordered_map<K, const Row*> m_Rows;
};

}  // namespace Tables
