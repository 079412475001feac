/*
 * Keeps the state of the tracking consent in the settings. The state's text comes from a server,
 * while the two answer handlers record that the question was put.
 */
#include "plugins/analytics/iOSATTManager.h"

#include "engine/files/Settings.h"
#include "engine/net/HttpCall.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Halvexkit {

void iOSATTManager::AutoTracking() {
    // Changes nothing: a stored 1 leads only to a line in the log.
    if (Engine::Settings::Int(KEY_ATT_FORBID) == 1) DebugUtil::Log("[iOSATTManager] alrady forbid.");
}

void iOSATTManager::SetForbidAutoModeState(int state) { Engine::Settings::SetInt(KEY_ATT_FORBID, state); }

Engine::Routine iOSATTManager::RequestATTState() {
    const std::string& url = ConfigurationController::Instance().ATT_State_URL;
    DebugUtil::Log("[iOSATTManager] asks {0}", url);
    const auto sent = Engine::HttpSend({.Method = "GET", .Url = url});
    // The routine pauses here until the call has ended; the result may be read only after that.
    co_yield Engine::Wait::For(sent);
    const Engine::HttpResult& result = sent.Value();
    if (result.State != Engine::HttpState::Finished || !result.Reply.Success()) {
        DebugUtil::LogError("[iOSATTManager] Error : {0} {1}", result.Reply.Status, result.Failure);
    } else if (result.Reply.Body.empty()) {
        // An empty reply counts as an error, so it doesn't overwrite the stored state.
        DebugUtil::LogError("[iOSATTManager] text is null");
    } else {
        Engine::Settings::SetText(KEY_ATT_STATE_VALUE, result.Reply.Body);
        DebugUtil::Log("[iOSATTManager] State Value : " + result.Reply.Body);
    }
}

void iOSATTManager::OnATTAccepted(const std::string&) {
    Engine::Settings::SetText(KEY_ATT_REQUEST_ALREADY, "1");
    DebugUtil::Log("[iOSATTManager] OnATTAccepted");
}

void iOSATTManager::OnATTRefused(const std::string&) {
    // The same value as after consent: it tells that the player has answered, not what the answer
    // was.
    Engine::Settings::SetText(KEY_ATT_REQUEST_ALREADY, "1");
    DebugUtil::Log("[iOSATTManager] OnATTRefused");
}

}  // namespace Halvexkit
