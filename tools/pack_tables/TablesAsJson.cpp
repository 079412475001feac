/*
 * Turns packed tables back into JSON text: one object whose members are the tables, each an array
 * of row objects keyed by column name. The tables and columns come from the row descriptions, so
 * no table is named here.
 */
#include "PackTables.h"
#include "data/rows/DescribeEnumerations.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/TableReader.h"
#include "engine/data/Enums.h"
#include "engine/data/Json.h"

using namespace Ashvane::Engine;

namespace {

// Lists recurse into their elements, so a list of enumerators becomes an array of names. Any other
// type must convert to Json by itself.
template <class T> Json ToJson(const T& value) {
    if constexpr (Tables::IsList<T>) {
        std::vector<Json> items;
        for (const auto& element : value) items.push_back(ToJson(element));
        return Json::Array(std::move(items));
    } else if constexpr (std::is_enum_v<T>) {
        return EnumName(value);
    } else {
        return value;
    }
}

}  // namespace

std::string TablesAsJson(const std::string& packed) {
    Tables::Table table;
    Tables::TableReader reader(packed);
    table.Deserialize(reader);
    Json all;
    Tables::ForEachTable(table, [&]<class Row>(std::string_view name, const std::vector<Row>& rows) {
        std::vector<Json> list;
        for (const Row& row : rows) {
            std::vector<Json::Member> members;
            // The callback gets a pointer to member, whose type differs by column; ToJson picks
            // its branch from that type at compile time.
            ForEachMember<Row>([&](std::string_view column, auto member) {
                members.push_back({std::string(column), ToJson(row.*member)});
            });
            list.push_back(Json::Object(std::move(members)));
        }
        all.Set(std::string(name), Json::Array(std::move(list)));
    });
    return all.Text();
}
