#pragma once

#include <string>

#include "engine/data/Faults.h"

struct PackedTables {
    std::string Rows;   // of all tables, as the game reads them; empty when some of them can't be read
    std::string Names;  // JSON: every cell that names an asset, with the kind it must have. See data/CheckTableNames.h
};

// The tables of the folder. Every mistake is told with file, line and column, and the tables are packed all the same
// when only a rule of the game is broken.
PackedTables PackTables(const std::string& folder, Ashvane::Engine::Faults& faults);

// For scripts: every table by its name, a list of rows; enumerations by name.
std::string TablesAsJson(const std::string& packed);
