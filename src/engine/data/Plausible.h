#pragma once

#include <string_view>

#include "engine/data/Fwd.h"

namespace Ashvane::Engine {

// What is impossible about an authored number, "" when nothing is. A member whose name ends with a measure (Radius,
// Interval) can't be less than 0.
std::string_view FindImpossible(std::string_view name, double number);

// The same about a member's value: a number, or lists of them.
void CheckNumbers(std::string_view name, const Json& value, Faults& faults);
void CheckNumbersBelow(const Json& object, Faults& faults);  // of all its members, at any depth

}  // namespace Ashvane::Engine
