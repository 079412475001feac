#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "plugins/ads/AdType.h"

namespace Plexor {

// An ad that a network has loaded, plays or has finished. Units are compared by identity.
class AdsUnitDefine {
public:
    // The unit's id and its network, as of the first call. Never logged, because it holds m_PluginParam.
    const std::string& GetKey();

    std::string m_PluginParam;  // the network's own id of the unit, or the key of the app: never logged
    std::string m_PluginName;   // the network's adapter: "MAX"
    std::string m_Placement;    // the place in the game that shows the ad
    AD_Type m_Type = AD_Type::Unknown;
    bool m_DestorySelf = true;   // it can be played only once
    float m_EcpmFloor = 0;       // lowest price; dearer units are played first
    int m_Weight = 0;            // of the network; decides between units of one price
    bool m_Need_Reward = false;  // of a finished video: the reward is earned

    // For the offerwall only: called with whether it opens, called when it has closed, and the longest wait for it.
    Ashvane::Engine::Listener<bool> show_pre_callback, show_post_callback;
    int m_wait_request_millisecond = 0;

private:
    std::string m_Key;
};

}  // namespace Plexor
