#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Shows a hero on a stage of his own, for screens.
class ShowRoleSystem : public SystemBase {};

}  // namespace Ashvane
