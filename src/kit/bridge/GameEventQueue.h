#pragma once

#include <deque>

#include "kit/protocol/Messages.h"

namespace Ashvane {

// Sends the game's own analytics events. Events from before the player's profile is loaded wait for it, and are then
// sent one per frame.
class GameEventQueue {
public:
    void Send(const Halvexkit::Network::API::Protocol::Message& message);  // throws for a message of another kind
    void Update();  // called in every frame; sends the oldest event that waits

private:
    std::deque<Halvexkit::Network::API::Protocol::OwnedMessage> m_Messages;
};

}  // namespace Ashvane
