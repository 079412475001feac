/*
 * Splits CSV text into rows of cells. ReadCsv walks over the text with a view that TakeRow and
 * TakeCell shorten from the front, so what is left always begins at the next unread character.
 */
#include "Csv.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>

namespace {

// Takes a cell from the beginning of the text. False when its quotes aren't closed properly.
bool TakeCell(std::string_view& text, std::string& cell) {
    if (!text.starts_with('"')) {
        const std::size_t end = std::min(text.find_first_of(",\n"), text.size());
        cell = text.substr(0, end);
        text.remove_prefix(end);
        return true;
    }
    // Each round takes the text up to the next quote. For "a""b" the first adds a and one quote,
    // the second adds b.
    while (text.starts_with('"')) {
        const std::size_t end = text.find('"', 1);
        if (end == text.npos) return false;
        cell += text.substr(1, end - 1);
        text.remove_prefix(end + 1);
        if (text.starts_with('"')) cell += '"';  // two quotes stand for one
    }
    // Only a separator or the end may follow the closing quote, so "a"b is a mistake.
    return text.empty() || text.starts_with(',') || text.starts_with('\n');
}

bool TakeRow(std::string_view& text, std::vector<std::string>& cells) {
    // The cell is added before its text is known, so "a," gives two cells, the second one empty.
    while (TakeCell(text, cells.emplace_back())) {
        if (!text.starts_with(',')) return true;
        text.remove_prefix(1);
    }
    return false;
}

}  // namespace

std::vector<CsvRow> ReadCsv(std::string text, const std::string& file, Ashvane::Engine::Faults& faults) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";  // some spreadsheets write it
    if (text.starts_with(ByteOrderMark)) text.erase(0, ByteOrderMark.size());
    std::erase(text, '\r');
    std::vector<CsvRow> rows;
    int line = 1;
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view begin = rest;
        if (rest.starts_with('#')) {
            rest.remove_prefix(std::min(rest.find('\n'), rest.size()));
        } else if (!rest.starts_with('\n') && !TakeRow(rest, rows.emplace_back(line).Cells)) {
            faults.Texts.push_back(fmt::format("{}:{}: quotes must enclose a whole cell", file, line));
            // Past a broken quote the borders of cells are unknown, so no rows are returned at
            // all.
            return {};
        }
        if (!rest.empty()) rest.remove_prefix(1);
        line += int(std::ranges::count(begin.substr(0, begin.size() - rest.size()), '\n'));
    }
    return rows;
}
