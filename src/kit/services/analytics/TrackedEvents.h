#pragma once

namespace Halvexkit {

// Tells BIManager which game events are passed on to outside services. Once.
void AddTrackedEvents();

}  // namespace Halvexkit
