#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Hands out pooled effects by address.
class VFXSystem : public SystemBase {};

}  // namespace Ashvane
