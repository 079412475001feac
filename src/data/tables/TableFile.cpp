/*
 * Loads the table asset at once and parses it into `Table`, which stays empty when the asset is
 * missing.
 */
#include "data/tables/TableFile.h"

#include "core/assets/AddressDefine.h"
#include "data/tables/TableReader.h"

namespace Tables {

TableFile::TableFile()
    : File(Ashvane::Engine::Held<Ashvane::Engine::BytesAsset>::Now(Ashvane::AddressDefine::DataTableConfig)) {
    if (!File) return;
    TableReader reader(File->Bytes);
    Table.Deserialize(reader);
}

}  // namespace Tables
