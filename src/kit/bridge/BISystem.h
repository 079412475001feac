#pragma once

#include <cstdint>

#include "core/systems/SystemBase.h"
#include "kit/bridge/GameEventQueue.h"
#include "kit/protocol/Messages.h"

namespace Ashvane {

// Milestones of a player. The numbers are those of `ashvane_bi.proto`, which a new one is added to as well.
enum class GameEventType {
    Launch,
    Start,
    PreAnimationBegin,
    PreAnimationEnd,
    FirstMove,
    TimelineLookFarBegin,
    TimelineLookFarEnd,
    FirstBattileActive,
    FirstBattileInteract,
    TimelineFirstJump,
    FirstLoadingEnd,
    FirstNormalAttack,
    FirstSpecialAttack,
    FirstSprint,
    FirstSprintAttack,
    FirstSprintSpecial,
    FirstKill,
    FirstRuneActive,
    FirstRuneInteract,
    FirstBuffSelect,
    FirstBuffSelectSure,
    FirstLevelCompleteActive,
    FirstLevelComplete,
    FirstChallangeLevelEnter,
    FirstChallangeLevelTuneActive,
    FirstChallangeLevelTuneInteract,
    FirstChallangeLevelComplete,
    FirstSpringActive,
    FirstSpringInteract,
    FirstBossLevel,
    FirstMissionComplete,
    FirstMissionCompleteAnimBegin,
    FirstMissionCompleteAnimEnd,
    FirstDeath,
    FirstDeathLoadingAnimBegin,
    FirstDeathLoadingAnimEnd,
    FirstDeathLoadingEnd,
    FirstRebirthAnimBegin,
    FirstRebirthAnimEnd,
    FirstPaintingSelectOpen,
    FirstPaintingSelect,
    ArtemisPurchaseOpen,
    ArtemisPurchaseClick,
    ArtemisPurchaseClose,
    ArtemisInteractActive,
    FirstSwitchHero,
    FirstRerollRunetype,
    FirstRerollAbility,
    FirstRelive,
    FirstExskill
};

// The purpose for which the player watched a rewarded video.
enum class PurchaseEventType { ArtemisPurchase, RerollRuneAd, RerollAbilityAd, RerollIntensifyAd, ReliveAd };

// Sends the game's own analytics events. Events from before the profile is loaded wait for it.
class BISystem : public SystemBase {
public:
    // One of the four events inside BiEventAshvane.
    void SendEvent(const Halvexkit::Network::API::Protocol::Message& message);
    void SendCommonEvent(const Halvexkit::Network::API::Protocol::Message& message) { SendEvent(message); }

    // Reports a milestone. Each is reported once on this device, except for those of `GameEventCanRepeatSend`.
    void SendGameEvent(GameEventType type, unsigned data = 0);
    static bool GameEventCanRepeatSend(GameEventType type);

    void SendPurchaseEvent(PurchaseEventType type, unsigned data1 = 0, unsigned data2 = 0, unsigned data3 = 0,
                           unsigned data4 = 0, unsigned data5 = 0, unsigned data6 = 0);
    void SendLevelEvent(const Halvexkit::Network::API::Protocol::BiEventAshvane_LevelInfo& message);
    void SendLogingInfoEvent(std::int64_t timeStamp,
                             Halvexkit::Network::API::Protocol::BiEventAshvane_LoggingEventType type);

protected:
    void Start() override;

private:
    void Update() { m_Events.Update(); }

    GameEventQueue m_Events;
    bool m_Initialized = false;
};

}  // namespace Ashvane
