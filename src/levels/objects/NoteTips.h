#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Adds the texts of the buttons beside objects to the `ContentNotes`: a check of the content looks for their
// translation.
void NoteTips(Engine::Faults& faults);

}  // namespace Ashvane
