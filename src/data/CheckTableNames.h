#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Which assets the tables ask for and the content hasn't got, or has only of another kind. The packing of the tables
// has listed them as "TableNames", each with its place, address and kind.
void CheckTableNames(Engine::Faults& faults);

}  // namespace Ashvane
