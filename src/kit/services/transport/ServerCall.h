#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "kit/services/Fwd.h"

namespace Halvexkit::Network::API {

// One request and the listeners for its reply. Only the first result is delivered.
struct ServerCall {
    std::string Name;  // "CGetProfile"
    std::string Body;  // the encoded message
    Engine::Listener<const Protocol::Message&> OnResponse;
    Engine::Listener<Protocol::ErrorCode, const std::string&, const Protocol::Message*> OnError;
    std::string Token;  // the login token that the request was sent with
    bool CallbackInvoked = false;
};

}  // namespace Halvexkit::Network::API
