#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "plugins/ads/AdType.h"

namespace Plexor {

// An ad that a network has loaded, plays or has finished. Two are the same only when they are one object.
class AdsUnitDefine {
public:
    // Names the unit together with its network, as of the first call. Holds m_PluginParam, so it is never logged.
    const std::string& GetKey();

    std::string m_PluginParam;  // the network's own id of the unit, or the key of the app: never logged
    std::string m_PluginName;   // whose unit it is: "MAX"
    std::string m_Placement;    // the game's place that it is shown for
    AD_Type m_Type = AD_Type::Unknown;
    bool m_DestorySelf = true;   // it can be played once
    float m_EcpmFloor = 0;       // its lowest price: dearer units come first
    int m_Weight = 0;            // of the network, among units of one price
    bool m_Need_Reward = false;  // of a finished film: the viewer has earned it

    // The offerwall only: whether it is about to be shown, that it has closed, and how long to wait for it.
    Ashvane::Engine::Listener<bool> show_pre_callback, show_post_callback;
    int m_wait_request_millisecond = 0;

private:
    std::string m_Key;
};

}  // namespace Plexor
