#pragma once

#include <string>
#include <vector>

#include "engine/data/Faults.h"

struct CsvRow {
    int Line = 0;  // of the file, counted from 1
    std::vector<std::string> Cells;
};

// Cells stand between commas, and in quotes when they hold commas, quotes or new lines. A line that begins with # is a
// remark.
std::vector<CsvRow> ReadCsv(std::string text, const std::string& file, Ashvane::Engine::Faults& faults);
