#pragma once

#include <cstdint>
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
    // Who was logged in when the request was made; 0 when it belongs to no player. Once another player has logged in,
    // the request isn't sent any more, and its reply counts as an error.
    std::uint64_t Player = 0;
    bool CallbackInvoked = false;
};

}  // namespace Halvexkit::Network::API
