#include "Checker.h"

#include "data/tables/TableReader.h"

Checker::Checker(const AuthoredTables& authored, const AssetKinds& assets, Ashvane::Engine::Faults& faults)
    : m_Authored(authored), m_Assets(assets), m_Faults(faults) {
    Tables::TableReader reader(authored.Packed);
    m_Table.Deserialize(reader);
}

void Checker::Require(bool fact, std::string_view table, std::string_view mistake) {
    if (!fact) m_Faults.Texts.push_back(fmt::format("{}: {}", m_Authored.FileOf(table), mistake));
}

bool Checker::IsAsset(std::string_view address, std::string_view kind) const {
    const auto found = m_Assets.find(address);
    return found != m_Assets.end() && found->second.starts_with(kind);
}

void Checker::Add(std::string_view table, std::size_t row, std::string_view column, std::string_view mistake) {
    const int line = m_Authored.Lines.find(table)->second.at(row);
    m_Faults.Texts.push_back(fmt::format("{}:{}: {}: {}", m_Authored.FileOf(table), line, column, mistake));
}
