#pragma once

#include <string>

#include "engine/loop/Routine.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// The player's consent to tracking. Only another platform asks the player for it; here, the stored state stays.
class iOSATTManager : public Manager<iOSATTManager> {
public:
    enum class NeedTrackingType { NULL_, NEED, ALREADY };  // `NULL` is a macro

    static constexpr const char *KEY_ATT_FORBID = "ATTFORBIDKeyVersion2",
                                *KEY_ATT_REQUEST_ALREADY = "ATTREQUESTALREADY", *KEY_ATT_STATE_VALUE = "ATTSTATEVALUE";

    static void AutoTracking();
    static NeedTrackingType GetNeedTrackingAuthorizationType() { return NeedTrackingType::NULL_; }
    static void SetForbidAutoModeState(int state);
    static Engine::Routine RequestATTState();  // fetches and stores the state; a failure changes nothing
    static void OnATTAccepted(const std::string& message);
    static void OnATTRefused(const std::string& message);
};

}  // namespace Halvexkit
