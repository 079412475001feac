#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "kit/bridge/GameEventQueue.h"
#include "kit/protocol/Messages.h"

namespace Ashvane {

// Sends the game's analytics events. Events from before the profile is loaded are sent afterwards, one per frame.
class BI : public Engine::Component {
public:
    static BI* Instance();  // the instance that woke last

    void SendEvent(const Halvexkit::Network::API::Protocol::Message& message);
    // This sample sends the type only. Games define the meaning of the other values.
    void SendGameEvent(int type, const std::string& data1 = {}, const std::string& data2 = {},
                       const std::string& data3 = {}, int status = 0, int duration = 0, bool isAuto = false);

protected:
    void OnWake() override;

private:
    void OnFrame() override { m_Events.Update(); }

    GameEventQueue m_Events;
};

}  // namespace Ashvane
