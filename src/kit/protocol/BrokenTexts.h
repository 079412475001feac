#pragma once

#include "kit/protocol/Fwd.h"

namespace Halvexkit::Network::API::Protocol {

// Texts that aren't valid UTF-8 are written without complaint, but the message can't be read again.
bool HasBrokenText(const Message& message);
void MendTexts(Message& message);

}  // namespace Halvexkit::Network::API::Protocol
