/*
 * Turns the folder of CSV files into the packed tables. Each table is read through a sheet into
 * typed rows, whose line numbers are kept for later messages, and then handed to the writer. Files
 * that match no table are reported at the end.
 */
#include "AuthoredTables.h"

#include <fmt/format.h>

#include <filesystem>

#include "Cells.h"
#include "Sheet.h"
#include "data/rows/DescribeEnumerations.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/TableWriter.h"

using namespace Ashvane::Engine;

namespace {

// Gives the readers of all column types one signature. The pointer must refer to an M, which
// FieldsOf ensures by pairing both from the same member.
template <class M> std::string ReadField(std::string_view cell, void* value) {
    return ReadCell(cell, *static_cast<M*>(value));
}

// The fields point into the row, so they are only good until it moves. Read therefore builds them
// anew for each row it appends.
template <class Row> std::vector<Field> FieldsOf(Row& row) {
    std::vector<Field> fields;
    ForEachMember<Row>([&]<class M>(std::string_view column, M Row::* member) {
        fields.push_back({column, &(row.*member), &ReadField<M>});
    });
    return fields;
}

}  // namespace

std::string AuthoredTables::FileOf(std::string_view table) { return fmt::format("tables/{}.csv", table); }

AuthoredTables AuthoredTables::Read(const std::string& folder, Faults& faults) {
    AuthoredTables authored;
    Tables::TableWriter writer;
    Tables::Table table;
    Tables::ForEachTable(table, [&]<class Row>(std::string_view name, std::vector<Row>& rows) {
        Row example;
        const std::size_t before = faults.Texts.size();
        const Sheet sheet(fmt::format("{}/{}.csv", folder, name), FileOf(name), FieldsOf(example), faults);
        std::vector<int>& lines = authored.Lines[std::string(name)];
        for (std::size_t i = 0; i < sheet.RowCount(); ++i) {
            sheet.Read(i, FieldsOf(rows.emplace_back()), faults);
            lines.push_back(sheet.Line(i));
        }
        // Texts in the rows are views of cells, so they are written while the sheet still exists.
        writer.WriteTable(name, rows);
        // The caller's faults may hold earlier mistakes, so only growth since `before` counts
        // against this table.
        if (faults.Texts.size() == before) return;
        authored.Unread.emplace(name);
        authored.AreThere = authored.AreThere && sheet.RowCount() > 0;
    });
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) {
        if (authored.Lines.contains(entry.path().stem().string()) && entry.path().extension() == ".csv") continue;
        faults.Texts.push_back(fmt::format("tables/{}: the game has no such table", entry.path().filename().string()));
    }
    authored.Packed = writer.Take();
    return authored;
}
