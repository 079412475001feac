/*
 * Makes writing a type that has FromJson but no ToJson fail with the type's name.
 */
#include "engine/data/Form.h"

#include <fmt/format.h>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

void ThrowOnlyRead(const std::type_info& type) {
    throw Error(fmt::format("{} can be read, not written: it has no ToJson", ReadableName(type.name())));
}

}  // namespace Ashvane::Engine
