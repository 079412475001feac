#pragma once

#include <span>

namespace Ashvane {

// A candidate of a weighted draw.
struct RandomWeightObject {
    int ID = 0;  // not used by the draw
    float Weight = 0;
    float SectionMin = 0, SectionMax = 0;  // written by the draw
};

enum class RandomDataType { None, GodWishQuality, GodWishType };  // what is drawn; has no influence on the result

class RandomUtility {
public:
    // Draws a candidate by weight. The draw is rounded down to whole units: when the weights add up to less than 1, the
    // first candidate with a weight above 0 wins. nullptr when the list is empty, or when the draw hits the upper end
    // of all sections.
    static RandomWeightObject* WeightRandom(std::span<RandomWeightObject> pool,
                                            RandomDataType type = RandomDataType::None);
};

}  // namespace Ashvane
