/*
 * Checks that a JSON value has the shape a container needs and records a fault when it hasn't.
 */
#include "engine/data/Containers.h"

#include <fmt/format.h>

#include "engine/data/Values.h"

namespace Ashvane::Engine {

bool ExpectObject(const Json& from, Faults& faults) {
    if (!from.IsObject() && !from.IsNull()) AddWrongValue(from, "an object", faults);
    return from.IsObject();
}

bool ExpectList(const Json& from, Faults& faults) {
    if (!from.IsArray() && !from.IsNull()) AddWrongValue(from, "a list", faults);
    return from.IsArray();
}

// Null is a fault here, unlike above: a list of fixed size can't be read as empty.
bool ExpectList(const Json& from, std::size_t size, Faults& faults) {
    if (from.IsArray() && from.Size() == size) return true;
    AddWrongValue(from, fmt::format("a list of {}", size), faults);
    return false;
}

}  // namespace Ashvane::Engine
