#pragma once

namespace Tables {

// How likely main and minor wishes are as the first, second and third offer for raising.
struct IntensifyAlgorithm {
    int ID = 0;
    int IntensifyLevel = 0;  // levels that a wish gains at once
    int FirstTimeMainRandomWeight = 0;
    int FirstTimeMinorRandomWeight = 0;
    int SecondTimeMainRandomWeight = 0;
    int SecondTimeMinorRandomWeight = 0;
    int ThirdTimeMainRandomWeight = 0;
    int ThirdTimeMinorRandomWeight = 0;
};

}  // namespace Tables
