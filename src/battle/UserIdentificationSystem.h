#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Tells players apart by their save.
class UserIdentificationSystem : public SystemBase {};

}  // namespace Ashvane
