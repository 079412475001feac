#include "engine/data/Plausible.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/data/Values.h"

namespace Ashvane::Engine {

namespace {

// Duration and LifeTime are missing because a negative value means for ever, and Speed because it may point backwards.
constexpr std::array Measures{"Radius", "Height", "Width",         "Interval",
                              "Delay",  "Volume", "MovementSpeed", "RetreatSpeed"};
constexpr double LargestMeasure = 1e6, Largest = 1e9;

bool IsMeasure(std::string_view name) {
    return name.find("Offset") == name.npos &&
           std::ranges::any_of(Measures, [&](std::string_view measure) { return name.ends_with(measure); });
}

}  // namespace

std::string_view FindImpossible(std::string_view name, double number) {
    const bool isMeasure = IsMeasure(name);
    if (isMeasure && number < 0) return "can't be less than 0";
    return std::isfinite(number) && std::abs(number) > (isMeasure ? LargestMeasure : Largest) ? "is far too large" : "";
}

void CheckNumbersBelow(const Json& object, Faults& faults) {
    for (const Json& item : object.Items()) CheckNumbersBelow(item, faults);
    for (const auto& [name, value] : object.Members()) {
        CheckNumbers(name, value, faults);
        CheckNumbersBelow(value, faults);
    }
}

void CheckNumbers(std::string_view name, const Json& value, Faults& faults) {
    for (const Json& item : value.Items()) CheckNumbers(name, item, faults);
    if (!value.IsNumber()) return;
    const std::string_view mistake = FindImpossible(name, value.Number());
    const bool isNumbered =
        !IsMeasure(name) && (value.Signed() || value.Unsigned());  // whole numbers may be ids, which may be large
    if (!mistake.empty() && !isNumbered) faults.Add(value, value.Text() + " " + std::string(mistake));
}

}  // namespace Ashvane::Engine
