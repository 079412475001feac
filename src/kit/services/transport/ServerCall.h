#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "kit/services/Fwd.h"

namespace Halvexkit::Network::API {

// One request and who waits for its reply. Of its results only the first one is delivered.
struct ServerCall {
    std::string Name;  // "CGetProfile"
    std::string Body;  // the message as it was when it was sent
    Engine::Listener<const Protocol::Message&> OnResponse;
    Engine::Listener<Protocol::ErrorCode, const std::string&, const Protocol::Message*> OnError;
    std::string Token;  // login token that the request was sent with
    bool CallbackInvoked = false;
};

}  // namespace Halvexkit::Network::API
