#pragma once

#include <span>

namespace Ashvane {

// A candidate of a weighted draw.
struct RandomWeightObject {
    int ID = 0;  // the caller's own
    float Weight = 0;
    float SectionMin = 0, SectionMax = 0;  // written by the draw
};

enum class RandomDataType { None, GodWishQuality, GodWishType };  // what is drawn; changes nothing

class RandomUtility {
public:
    // Draws in whole units of weight: of weights that add up to less than 1 the first above 0 wins. None when the list
    // is empty, or when the draw hits the upper end of all sections.
    static RandomWeightObject* WeightRandom(std::span<RandomWeightObject> pool,
                                            RandomDataType type = RandomDataType::None);
};

}  // namespace Ashvane
