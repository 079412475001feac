#pragma once

namespace Tables {

// How many kills in a row bring the moment of slow time.
struct ComboKill {
    int ID = 0;
    int RangeBegin = 0;
    int RnageEnd = 0;  // no longer part of the range
    float Weight = 0;
};

}  // namespace Tables
