#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Answers questions about the game data.
class DataTableSystem : public SystemBase {};

}  // namespace Ashvane
