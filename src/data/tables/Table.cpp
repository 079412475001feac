/*
 * Loads the lists in one pass over a table file, matching each stored table to a list by its name,
 * and then indexes the rows.
 */
#include "data/tables/Table.h"

#include "data/rows/DescribeRows.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/TableReader.h"

namespace Tables {

using Ashvane::Engine::ForEachMember;

void Table::Deserialize(TableReader& reader) {
    // Shares ownership of the changed texts, since rows hold views into them after the reader is
    // gone.
    m_ChangedTexts = reader.ChangedTexts();
    reader.ReadHeader();
    std::string_view name;
    for (std::uint32_t tag = 0; reader.ReadTag(tag);) {
        if (tag != TableTag) continue;
        reader.Read(name);
        bool known = false;
        ForEachTable(*this, [&](std::string_view table, auto& rows) {
            if (table != name) return;
            reader.Read(rows);
            known = true;
        });
        if (!known) reader.SkipFiled(tag);
    }
    // Must come last: a list that grows moves its rows, and the maps would keep pointers to the
    // old places.
    FillMaps();
}

void Table::FillMaps() {
    ForEachMember<Table>([&]<class M>(std::string_view name, M Table::* member) {
        if constexpr (!IsList<M>) (this->*member).Fill(name, RowsOf<typename M::Row>(*this));
    });
}

}  // namespace Tables
