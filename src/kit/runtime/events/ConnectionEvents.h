#pragma once

#include <string>
#include <utility>

#include "kit/runtime/events/Subject.h"

// Events of the socket connection to the game's server, and of the connection to the resource server.
namespace Halvexkit {

class SocketIOConnected : public Subject<SocketIOConnected> {};
class SocketIODisconnected : public Subject<SocketIODisconnected> {};
class SocketIOError : public Subject<SocketIOError> {};

class ConnectResServerSuccessEvent : public Subject<ConnectResServerSuccessEvent> {};
class ConnectResServerFailEvent : public Subject<ConnectResServerFailEvent> {
public:
    std::string Error;

    ConnectResServerFailEvent& Data(std::string error) {
        Error = std::move(error);
        return *this;
    }
};

}  // namespace Halvexkit
