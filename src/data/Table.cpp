#include "data/Table.h"

#include <fmt/format.h>

#include "data/DescribeTable.h"
#include "data/TableReader.h"
#include "data/tables/DescribeRows.h"
#include "engine/base/Error.h"

namespace Tables {

using Ashvane::Engine::ForEachMember;

void FailMissingRow(std::string_view map, int key) {
    throw Ashvane::Engine::Error(fmt::format("{} has no row {}", map, key));
}

void Table::Deserialize(TableReader& reader) {
    reader.ReadHeader();
    std::string name;
    for (std::uint32_t tag = 0; reader.ReadTag(tag);) {
        if (tag != TableTag) continue;
        reader.Read(name);
        bool known = false;
        ForEachMember<Table>([&]<class M>(std::string_view list, M Table::* member) {
            if constexpr (IsList<M>) {
                if (list != name) return;
                reader.Read(this->*member);
                known = true;
            }
        });
        if (!known) reader.SkipFiled(tag);
    }
    FillMaps();
}

void Table::FillMaps() {
    ForEachMember<Table>([&]<class Map>(std::string_view name, Map Table::* map) {
        if constexpr (!IsList<Map>) {
            ForEachMember<Table>([&]<class List>(std::string_view, List Table::* list) {
                if constexpr (std::same_as<List, std::vector<typename Map::Row>>) (this->*map).Fill(name, this->*list);
            });
        }
    });
}

}  // namespace Tables
