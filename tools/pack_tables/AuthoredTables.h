#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/data/Faults.h"

// The tables as designers write them: a CSV each, its first row names the columns.
struct AuthoredTables {
    // Reads every table of the folder. What is wrong is told with file, line and column.
    static AuthoredTables Read(const std::string& folder, Ashvane::Engine::Faults& faults);

    static std::string FileOf(std::string_view table);  // as messages name it: below content/

    std::string Packed;                                          // all of them, as the game reads them
    std::map<std::string, std::vector<int>, std::less<>> Lines;  // where the rows of a table stand in its file
    std::set<std::string, std::less<>> Unread;                   // tables in which something can't be read
    bool AreThere = true;                                        // else some of those have no rows
};
