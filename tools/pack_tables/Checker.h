#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <initializer_list>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "AuthoredTables.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/Table.h"
#include "engine/data/Json.h"

// Functions for the rules of the tables. Mistakes are reported with file, line and column. Tables with unreadable cells
// are skipped, since their rows are incomplete.
class Checker {
public:
    Checker(const AuthoredTables& authored, Ashvane::Engine::Faults& faults);

    const Tables::Table& Table() const { return m_Table; }  // the packed tables, read as the game reads them
    const Ashvane::Engine::Json& Names() const { return m_Names; }
    bool IsVisited(int theme) const;  // a chapter has this theme

    void Require(bool fact, std::string_view table, std::string_view mistake);  // for mistakes of a whole table

    template <class Row, class M> void Require(bool fact, const Row& row, M Row::* column, std::string_view mistake) {
        if (!fact && !m_Authored.Unread.contains(Tables::FindTable<Row>().Name)) {
            m_Faults.Texts.push_back(fmt::format("{}: {}", PlaceOf(row, column), mistake));
        }
    }

    // The numbers in the column must be keys of the map, or one of `none`. Each missing key is reported once.
    template <class Row, class M, class Map>
    void RequireRow(M Row::* column, const Map& map, std::initializer_list<int> none = {}) {
        const std::string_view other = Tables::FindTable<typename Map::Row>().Name;
        if (m_Authored.Unread.contains(other)) return;
        ForEachValue(column, [&](const Row& row, int number) {
            if (std::ranges::count(none, number) > 0 || map.Find(number) != nullptr) return;
            const std::string mistake = fmt::format("there is no {} {}", other, number);
            if (m_Missing.insert(mistake).second) Require(false, row, column, mistake);
        });
    }

    // The addresses in the column must belong to assets whose kind begins with `kind`, or to templates with such a
    // component. The game's content check tests this, since only the game knows all assets.
    enum Empty { MustBeFilled, MayBeEmpty };
    template <class Row, class M>
    void RequireAsset(M Row::* column, std::string_view kind, Empty empty = MustBeFilled) {
        ForEachValue(column, [&](const Row& row, std::string_view address) {
            Require(!address.empty() || empty == MayBeEmpty, row, column, "the cell can't be empty");
            RequireAsset(row, column, address, kind);
        });
    }
    template <class Row, class M>
    void RequireAsset(const Row& row, M Row::* column, std::string_view address, std::string_view kind) {
        if (!address.empty()) AddName({{"place", PlaceOf(row, column)}, {"address", address}, {"kind", kind}});
    }

    // The game's typeface must have the letters of the text. The game's content check tests this, too.
    template <class Row> void RequireLetters(const Row& row, std::string_view Row::* column) {
        const bool isPlain =
            std::ranges::all_of(row.*column, [](char letter) { return letter >= ' ' && letter <= '~'; });
        if (!isPlain) AddName({{"place", PlaceOf(row, column)}, {"text", row.*column}});
    }

    // The game's other languages must have the texts of the column. The game's content check tests this, too.
    template <class Row, class M> void RequireTranslation(M Row::* column) {
        ForEachValue(column, [&](const Row& row, std::string_view text) {
            AddName({{"place", PlaceOf(row, column)}, {"english", text}});
        });
    }

    // The two lists of a row must have the same length.
    template <class Row, class A, class B>
    void RequirePairs(std::vector<A> Row::* column, std::vector<B> Row::* other) {
        for (const Row& row : Tables::RowsOf<Row>(m_Table)) {
            Require((row.*column).size() == (row.*other).size(), row, other,
                    fmt::format("{} has another length", NameOf(column)));
        }
    }

    template <class Row, class M> static std::string_view NameOf(M Row::* column) {
        std::string_view found;
        Ashvane::Engine::ForEachMember<Row>([&](std::string_view name, auto member) {
            if constexpr (std::same_as<decltype(member), M Row::*>) {
                if (member == column) found = name;
            }
        });
        return found;
    }

private:
    template <class Row, class M, class F> void ForEachValue(M Row::* column, F&& visit) {
        for (const Row& row : Tables::RowsOf<Row>(m_Table)) {
            if constexpr (Tables::IsList<M>) {
                for (const auto& value : row.*column) visit(row, value);
            } else {
                visit(row, row.*column);
            }
        }
    }

    template <class Row, class M> std::string PlaceOf(const Row& row, M Row::* column) const {
        const std::string_view table = Tables::FindTable<Row>().Name;
        const auto index = std::size_t(&row - Tables::RowsOf<Row>(m_Table).data());
        const int line = m_Authored.Lines.find(table)->second.at(index);
        return fmt::format("{}:{}: {}", AuthoredTables::FileOf(table), line, NameOf(column));
    }
    void AddName(std::vector<Ashvane::Engine::Json::Member> name);

    const AuthoredTables& m_Authored;
    Ashvane::Engine::Faults& m_Faults;
    Tables::Table m_Table;
    std::set<std::string> m_Missing;
    Ashvane::Engine::Json m_Names = Ashvane::Engine::Json::Array({});
};
