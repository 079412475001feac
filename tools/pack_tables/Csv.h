#pragma once

#include <string>
#include <vector>

#include "engine/data/Faults.h"

struct CsvRow {
    int Line = 0;  // line number in the file, from 1
    std::vector<std::string> Cells;
};

// Cells are separated by commas. Cells with commas, quotes or line breaks are enclosed in quotes. Lines that begin with
// # are comments.
std::vector<CsvRow> ReadCsv(std::string text, const std::string& file, Ashvane::Engine::Faults& faults);
