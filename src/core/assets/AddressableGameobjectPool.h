#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Instances of templates that are used again.
class AddressableGameobjectPool : public SystemBase {};

}  // namespace Ashvane
