#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Adds a fault for every asset that the tables name and the content lacks or has as another kind, and for every text
// with a letter that the typeface lacks. Notes the texts that players read. The asset "TableNames", written when the
// tables are packed, lists these names and texts with their places.
void CheckTableNames(Engine::Faults& faults);

}  // namespace Ashvane
