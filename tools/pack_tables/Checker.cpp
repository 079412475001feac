/*
 * Reads the packed tables back so that rules can query them, and gathers mistakes in the caller's
 * faults. Both constructor arguments are kept as references and must outlive the checker.
 */
#include "Checker.h"

#include "data/tables/TableReader.h"

using Ashvane::Engine::Json;

Checker::Checker(const AuthoredTables& authored, Ashvane::Engine::Faults& faults)
    : m_Authored(authored), m_Faults(faults) {
    Tables::TableReader reader(authored.Packed);
    m_Table.Deserialize(reader);
}

bool Checker::IsVisited(int theme) const {
    return std::ranges::any_of(
        m_Table.Chapter, [&](const Tables::Chapter& chapter) { return std::ranges::count(chapter.Themes, theme) > 0; });
}

// Unlike the check of a single row, this also reports for tables with unreadable cells.
void Checker::Require(bool fact, std::string_view table, std::string_view mistake) {
    if (!fact) m_Faults.Texts.push_back(fmt::format("{}: {}", AuthoredTables::FileOf(table), mistake));
}

void Checker::AddName(std::vector<Json::Member> name) { m_Names.Add(Json::Object(std::move(name))); }
