#pragma once

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "kit/services/Fwd.h"
#include "plugins/rules/AdPositions.h"
#include "ui/Fwd.h"

namespace Ashvane {

using Halvexkit::RewardedVideoPositionEnum;

// The game's way into the client kit, and from the title into the game.
class HalvexSDKSystem : public SystemBase {
public:
    // Logs in and then enters the game, also when the login fails. When the login takes longer than 5 s, it continues
    // in the background and the game is entered at once.
    void Login();
    void EnterGame();  // where the saved run stands, or through the pre-story into the hub

    // True: it was watched to its end. Nobody is called when the rules refuse it.
    void PlayerRewardVideo(RewardedVideoPositionEnum position, Engine::Listener<bool> callback);

    static bool IsFirstTimeCreateAccount();  // true at the first question on this device

protected:
    void Start() override;

private:
    void StartAds();
    void ShowTip(const std::string& text);
    void OnLogin(bool success);
    void Begin();
    void SendLoginEvent();
    void OnProfileConflict(const Halvexkit::ProfileConflictEvent& conflict);
    void OnPreStoryLoaded(TimeLineInfo* preStory);
    void OnFadedIn();
    void OnPreStoryStopped();

    bool m_Initialized = false, m_LoginEnded = false, m_HasBegun = false;
    Engine::Ref<TimeLineInfo> m_PreStory;
};

}  // namespace Ashvane
