#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "AuthoredTables.h"
#include "PackTables.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/Table.h"

// What the rules for the tables are written with. Every mistake is told with file, line and column.
class Checker {
public:
    Checker(const AuthoredTables& authored, const AssetKinds& assets, Ashvane::Engine::Faults& faults);

    const Tables::Table& Table() const { return m_Table; }  // as the game reads it

    void Require(bool fact, std::string_view table, std::string_view mistake);  // about a table as a whole

    template <class Row, class M> void Require(bool fact, const Row& row, M Row::* column, std::string_view mistake) {
        if (!fact)
            Add(Tables::FindTable<Row>().Name, std::size_t(&row - Tables::RowsOf<Row>(m_Table).data()), NameOf(column),
                mistake);
    }

    // The numbers in the column must be keys of the map, or one of those that mean none.
    template <class Row, class M, class Map>
    void RequireRow(M Row::* column, const Map& map, std::initializer_list<int> none = {}) {
        ForEachValue(column, [&](const Row& row, int number) {
            const bool known = std::ranges::count(none, number) > 0 || map.Find(number) != nullptr;
            Require(known, row, column,
                    fmt::format("there is no {} {}", Tables::FindTable<typename Map::Row>().Name, number));
        });
    }

    // The addresses in the column must stand for an asset of this kind.
    template <class Row, class M> void RequireAsset(M Row::* column, std::string_view kind) {
        ForEachValue(column, [&](const Row& row, std::string_view address) {
            if (!address.empty())
                Require(IsAsset(address, kind), row, column, fmt::format("there is no {} \"{}\"", kind, address));
        });
    }
    bool IsAsset(std::string_view address, std::string_view kind) const;  // or of a kind that begins like it

    // The entries of two lists belong together.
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

    void Add(std::string_view table, std::size_t row, std::string_view column, std::string_view mistake);

    const AuthoredTables& m_Authored;
    const AssetKinds& m_Assets;
    Ashvane::Engine::Faults& m_Faults;
    Tables::Table m_Table;
};
