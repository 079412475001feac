#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Csv.h"
#include "engine/data/Faults.h"

// A column and the variable that its cells are read into.
struct Field {
    std::string_view Column;
    void* Value;
    std::string (*Read)(std::string_view cell, void* value);  // returns the mistake, or ""
};

// The file of one table. Its first row names the columns, in any order.
class Sheet {
public:
    // Requires a column for each field, and no others. A file with mistakes has no rows. Messages name it `shownFile`.
    Sheet(const std::string& file, std::string shownFile, std::span<const Field> fields,
          Ashvane::Engine::Faults& faults);

    std::size_t RowCount() const { return m_Rows.size(); }
    int Line(std::size_t row) const { return m_Rows[row].Line; }
    void Read(std::size_t row, std::span<const Field> fields, Ashvane::Engine::Faults& faults) const;

private:
    void FindColumns(const CsvRow& head, std::span<const Field> fields, Ashvane::Engine::Faults& faults);

    std::string m_File;
    std::vector<std::size_t> m_Places;  // index of each field's cell
    std::vector<CsvRow> m_Rows;
};
