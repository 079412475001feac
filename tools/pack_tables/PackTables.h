#pragma once

#include <string>

#include "engine/data/Faults.h"

struct PackedTables {
    std::string Rows;   // all tables in the game's format; empty when a cell can't be read
    std::string Names;  // JSON: what only the game can check; see data/CheckTableNames.h
};

// Packs the tables of the folder. Mistakes are reported with file, line and column. When only rules of the game are
// broken, the tables are packed nevertheless.
PackedTables PackTables(const std::string& folder, Ashvane::Engine::Faults& faults);

// Returns each table under its name as a list of rows, with enumerators by name.
std::string TablesAsJson(const std::string& packed);
