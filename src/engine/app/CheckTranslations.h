#pragma once

#include "engine/data/Faults.h"

namespace Ashvane::Engine {

// Adds a fault for each text of the `ContentNotes` that a language lacks. `isWhole`: all texts could be read; then also
// one for each line of a language whose text is gone.
void CheckTranslations(bool isWhole, Faults& faults);

}  // namespace Ashvane::Engine
