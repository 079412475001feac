#pragma once

#include <map>
#include <string>

#include "engine/data/Faults.h"

using AssetKinds = std::map<std::string, std::string, std::less<>>;  // by address

// Reads what a catalogue.json says, and adds it.
void AddAssets(const std::string& catalogue, AssetKinds& assets, Ashvane::Engine::Faults& faults);

// All tables of the folder as the game reads them. Every mistake is told with file, line and column.
std::string PackTables(const std::string& folder, const AssetKinds& assets, Ashvane::Engine::Faults& faults);

// For scripts: every table by its name, a list of rows; enumerations by name.
std::string TablesAsJson(const std::string& packed);
