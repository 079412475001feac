#pragma once

#include <string>

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "kit/services/Fwd.h"
#include "plugins/rules/AdPositions.h"

namespace Ashvane {

using Halvexkit::RewardedVideoPositionEnum;

// Starts the client kit and gives the game its login and its rewarded videos.
class HalvexSDKSystem : public SystemBase {
public:
    // Set by `ui`, because this folder knows neither rooms nor screens.
    Engine::Listener<> OnEnterGame;
    Engine::Listener<const std::string&> OnTip;  // a short message for the player

    // Logs in and then enters the game, also when the login fails. When the login takes longer than 5 s, it continues
    // in the background and the game is entered at once.
    void Login();
    void EnterGame() { OnEnterGame(); }

    // Shows a rewarded video. `callback` gets true when it was watched to its end, and isn't called when the rules for
    // ads refuse it.
    void PlayerRewardVideo(RewardedVideoPositionEnum position, Engine::Listener<bool> callback);

    static bool IsFirstTimeCreateAccount();  // true for the first call on this device, which it stores

protected:
    void Start() override;

private:
    void StartAds();
    void OnLogin(bool success);
    void OnSynced(bool success);
    void Begin();
    void SendLoginEvent();
    void OnProfileConflict(const Halvexkit::ProfileConflictEvent& conflict);

    bool m_Initialized = false, m_LoginEnded = false, m_HasBegun = false;
};

}  // namespace Ashvane
