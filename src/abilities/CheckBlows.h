#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// A content check: abilities with wrong times, too many bullets, warning marks shorter than their area hits, or endless
// answers to their own damage.
void CheckBlows(Engine::Faults& faults);

}  // namespace Ashvane
