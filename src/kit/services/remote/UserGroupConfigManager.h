#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// Asks the server for configurations that differ between groups of players. The player's groups go into his profile.
class UserGroupConfigManager : public Manager<UserGroupConfigManager> {
public:
    // The reply is none after a failure.
    using Callback = Engine::Listener<bool, const Network::API::Protocol::SGetSegmentationConfig*>;

    void Request(const std::vector<std::string>& names, Callback callback);  // none: all of them
    // For given groups, by the configuration's name. Nothing happens without any.
    static void Request(const std::map<std::string, std::uint32_t>& groups, Callback callback);

private:
    void Send(const Network::API::Protocol::CGetSegmentationConfig& request, Callback callback);
    static void Keep(const Network::API::Protocol::SGetSegmentationConfig& reply);
};

}  // namespace Halvexkit
