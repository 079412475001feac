#pragma once

#include "data/tables/Table.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"

namespace Tables {

// The game's tables for checks and tools, which run without `DataTableSystem`. Empty when the content has no tables.
struct TableFile {
    TableFile();

    Ashvane::Engine::Held<Ashvane::Engine::BytesAsset> File;  // kept loaded, since the rows' texts point into it
    Tables::Table Table;
};

}  // namespace Tables
