#pragma once

namespace Halvexkit {

// Tells BIManager which game events are passed on to outside services. Call it once.
void AddTrackedEvents();

}  // namespace Halvexkit
