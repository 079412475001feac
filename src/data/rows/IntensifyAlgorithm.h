#pragma once

namespace Tables {

// Weights of main and minor wishes for the first, second and third offer of an upgrade.
struct IntensifyAlgorithm {
    int ID = 0;
    int IntensifyLevel = 0;  // levels that the chosen wish gains
    int FirstTimeMainRandomWeight = 0;
    int FirstTimeMinorRandomWeight = 0;
    int SecondTimeMainRandomWeight = 0;
    int SecondTimeMinorRandomWeight = 0;
    int ThirdTimeMainRandomWeight = 0;
    int ThirdTimeMinorRandomWeight = 0;
};

}  // namespace Tables
