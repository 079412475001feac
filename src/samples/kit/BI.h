#pragma once

#include <deque>
#include <string>

#include "engine/scene/Component.h"
#include "kit/protocol/Messages.h"

namespace Ashvane {

// Sends the game's analytics events. Those that come before the profile is there wait for it, one a frame.
class BI : public Engine::Component {
public:
    static BI* Instance();  // the last one that woke

    void SendEvent(const Halvexkit::Network::API::Protocol::Message& message);
    // Only the type counts: a game gives the others a meaning of their own.
    void SendGameEvent(int type, const std::string& data1 = {}, const std::string& data2 = {},
                       const std::string& data3 = {}, int status = 0, int duration = 0, bool isAuto = false);

protected:
    void OnWake() override;

private:
    void OnFrame() override;

    std::deque<Halvexkit::Network::API::Protocol::OwnedMessage> m_Messages;
};

}  // namespace Ashvane
