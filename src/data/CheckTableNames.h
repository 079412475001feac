#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Adds a fault for every asset that the tables name and the content lacks or has as another kind. The asset
// "TableNames", written when the tables are packed, lists these names with their place, address and kind.
void CheckTableNames(Engine::Faults& faults);

}  // namespace Ashvane
