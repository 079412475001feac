#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Loads and saves the progress.
class ArchiveSystem : public SystemBase {};

}  // namespace Ashvane
