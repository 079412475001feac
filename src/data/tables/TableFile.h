#pragma once

#include "data/tables/Table.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"

namespace Tables {

// The game's tables for checks and tools, which can't wait for `DataTableSystem`. Empty when the content has none.
struct TableFile {
    TableFile();

    Ashvane::Engine::Held<Ashvane::Engine::BytesAsset> File;  // the rows' texts stand there
    Tables::Table Table;
};

}  // namespace Tables
