#pragma once

#include <string_view>

#include "engine/data/Fwd.h"

namespace Ashvane::Engine {

// Says what is impossible about an authored number; "" when it is fine. A member whose name ends with a measure
// (Radius, Interval) can't be negative.
std::string_view FindImpossible(std::string_view name, double number);

// Adds such faults for a member's value: a number, or lists of numbers.
void CheckNumbers(std::string_view name, const Json& value, Faults& faults);
void CheckNumbersBelow(const Json& object, Faults& faults);  // for all members, at any depth

}  // namespace Ashvane::Engine
