#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/data/Faults.h"

// The tables as designers write them: one CSV file each, whose first row names the columns.
struct AuthoredTables {
    // Reads all tables of the folder. Mistakes are reported with file, line and column.
    static AuthoredTables Read(const std::string& folder, Ashvane::Engine::Faults& faults);

    static std::string FileOf(std::string_view table);  // path for messages, relative to content/

    std::string Packed;                                          // all tables in the game's format
    std::map<std::string, std::vector<int>, std::less<>> Lines;  // line number of each row, by table
    std::set<std::string, std::less<>> Unread;                   // tables with cells that can't be read
    bool AreThere = true;                                        // false when one of the unread tables has no rows
};
