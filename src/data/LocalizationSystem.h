#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Texts in the player's language.
class LocalizationSystem : public SystemBase {};

}  // namespace Ashvane
