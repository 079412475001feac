/*
 * Loads one table from CSV text and converts its rows on request. The constructor matches the
 * columns to the fields and keeps the rows only if it added no fault, so a faulty file looks like
 * a table with no rows. Read then fills the variables behind the fields from one row, using the
 * column places found during construction.
 */
#include "Sheet.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "engine/data/Plausible.h"
#include "engine/files/Files.h"

using Ashvane::Engine::Faults;

namespace {

// Returns the mistake when a number of the cell has an impossible value for this column, or "".
std::string FindImpossible(std::string_view column, std::string_view cell) {
    // A cell may hold a list: "5|200" is tested as "5", then "200", and begin ends at 6, past the
    // cell's end.
    for (std::size_t begin = 0; begin < cell.size();) {
        const std::string_view part = cell.substr(begin, std::min(cell.find('|', begin), cell.size()) - begin);
        double number = 0;
        const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
        const std::string_view mistake = Ashvane::Engine::FindImpossible(column, number);
        // Parts that aren't numbers from start to end, such as "12abc", count as text and pass.
        if (error == std::errc() && end == part.data() + part.size() && !mistake.empty()) {
            return fmt::format("{} {}", part, mistake);
        }
        begin += part.size() + 1;
    }
    return {};
}

}  // namespace

Sheet::Sheet(const std::string& file, std::string shownFile, std::span<const Field> fields, Faults& faults)
    : m_File(std::move(shownFile)) {
    // The faults may already hold messages about other tables, so only growth counts against this
    // file.
    const std::size_t before = faults.Texts.size();
    std::vector<CsvRow> rows = ReadCsv(Ashvane::Engine::Files::Read(file).value_or(""), m_File, faults);
    if (faults.Texts.size() > before) return;
    if (rows.empty()) {
        faults.Texts.push_back(fmt::format("{}: the table is missing or empty", m_File));
        return;
    }
    const std::vector<std::string>& head = rows.front().Cells;
    if (head.size() == 1 && head[0].find(';') != std::string::npos) {
        faults.Texts.push_back(
            fmt::format("{}:{}: commas must separate the cells, not semicolons", m_File, rows.front().Line));
        return;
    }
    FindColumns(rows.front(), fields, faults);
    for (const CsvRow& row : rows) {
        // Read indexes the cells without a bounds check, so every row needs as many as the head.
        if (row.Cells.size() == rows.front().Cells.size()) continue;
        faults.Texts.push_back(fmt::format("{}:{}: {} cells for {} columns", m_File, row.Line, row.Cells.size(),
                                           rows.front().Cells.size()));
    }
    if (faults.Texts.size() == before) m_Rows.assign(rows.begin() + 1, rows.end());
}

void Sheet::FindColumns(const CsvRow& head, std::span<const Field> fields, Faults& faults) {
    for (const Field& field : fields) {
        const auto found = std::ranges::find(head.Cells, field.Column);
        if (found == head.Cells.end()) {
            faults.Texts.push_back(fmt::format("{}:{}: the column {} is missing", m_File, head.Line, field.Column));
        }
        // A missing column gets a place too, which keeps m_Places parallel to the fields; its
        // fault keeps the rows out, so that place isn't used. Fields ID, Name under the head
        // "Name,ID" give 1, 0.
        m_Places.push_back(std::size_t(found - head.Cells.begin()));
    }
    for (std::size_t i = 0; i < head.Cells.size(); ++i) {
        // The search above takes the first match, so a repeated column is left over here just like
        // an unknown one.
        if (std::ranges::count(m_Places, i) > 0) continue;
        const bool isTwice = std::ranges::count(fields, head.Cells[i], &Field::Column) > 0;
        faults.Texts.push_back(fmt::format("{}:{}: {} column \"{}\"", m_File, head.Line,
                                           isTwice ? "there is another" : "the game reads no", head.Cells[i]));
    }
}

// The fields must come in the same order as in the constructor, because places are looked up by
// index.
void Sheet::Read(std::size_t row, std::span<const Field> fields, Faults& faults) const {
    for (std::size_t i = 0; i < fields.size(); ++i) {
        const std::string& cell = m_Rows[row].Cells[m_Places[i]];
        std::string mistake = fields[i].Read(cell, fields[i].Value);
        if (mistake.empty()) mistake = FindImpossible(fields[i].Column, cell);
        if (mistake.empty()) continue;
        faults.Texts.push_back(fmt::format("{}:{}: {}: {}", m_File, Line(row), fields[i].Column, mistake));
    }
}
