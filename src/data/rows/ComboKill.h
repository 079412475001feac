#pragma once

namespace Tables {

// How many kills in a row trigger slow motion.
struct ComboKill {
    int ID = 0;
    int RangeBegin = 0;
    int RnageEnd = 0;  // the first number above the range
    float Weight = 0;
};

}  // namespace Tables
