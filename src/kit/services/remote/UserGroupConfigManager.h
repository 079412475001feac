#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// Asks the studio's server for configurations that differ between groups of players, and stores the player's groups in
// the profile.
class UserGroupConfigManager : public Manager<UserGroupConfigManager> {
public:
    // Gets true and the reply, or false and none.
    using Callback = Engine::Listener<bool, const Network::API::Protocol::SGetSegmentationConfig*>;

    // Without names it requests all configurations.
    void Request(const std::vector<std::string>& names, Callback callback);
    // Requests configurations for given groups, keyed by the configuration's name. Does nothing for an empty map.
    static void Request(const std::map<std::string, std::uint32_t>& groups, Callback callback);

private:
    void Send(const Network::API::Protocol::CGetSegmentationConfig& request, Callback callback);
    static void Keep(const Network::API::Protocol::SGetSegmentationConfig& reply);
};

}  // namespace Halvexkit
