#pragma once

#include "kit/protocol/Fwd.h"

namespace Halvexkit::Network::API::Protocol {

// A message with a text that isn't valid UTF-8 can be written, but not parsed again. `MendTexts` makes all texts valid.
bool HasBrokenText(const Message& message);
void MendTexts(Message& message);

}  // namespace Halvexkit::Network::API::Protocol
