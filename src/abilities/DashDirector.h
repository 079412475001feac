#pragma once

#include "abilities/AbilityHandler.h"
#include "actors/ActorTag.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "core/time/Timer.h"
#include "engine/base/Maths.h"

namespace Ashvane {

struct AttributeChangeInfo;

// The hero's dash and its charges. A cool-down begins after the first dash and stands still during further ones. When
// it is over, all charges are back.
class DashDirector : public Engine::Tracked, public ITimerEndListener {
public:
    static constexpr std::string_view DashDistance = "DashDistance";  // the variable of the dash ability

    explicit DashDirector(PlayerActor& actor) : m_Actor(actor) {}

    NiceDelegate<Engine::Vector3> OnDashBegin;  // with the direction
    NiceDelegate<> OnDashEnd;

    void Initialize(bool canTriggerByHold, int abilityID, int maxCount);
    void Clear();  // ends a running dash
    void Interrupt();

    // Dashes in the direction of the player's input, or where the hero faces when it is zero. False: no charge is left,
    // or the hero can't use abilities.
    bool Dash(Engine::Vector3 direction);

    bool IsDashing() const { return m_IsDashing; }
    bool CanTriggerByHold() const { return m_CanTriggerByHold; }  // holding the button dashes again and again
    const AbilityHandler& Ability() const { return m_AbilityHandler; }
    static float CoolDown();  // seconds until the charges are back
    int MaxCount() const;     // the number of charges and the factor of the distance are attributes of the hero
    void SetMaxCount(int count);
    float Multiplier() const;
    void SetMultiplier(float multiplier);
    float Distance() const { return m_BasicDistance * Multiplier(); }

    void OnEnd() override { m_Counter = 0; }

private:
    void OnAttributeChange(const AttributeChangeInfo& change);
    void EndDash();

    PlayerActor& m_Actor;
    Timer m_Timer{*this, TimerUpdater::FixedUpdate, Timer::MinDuration};
    AbilityHandler m_AbilityHandler;
    float m_BasicDistance = 0;
    bool m_CanTriggerByHold = false;
    bool m_IsDashing = false;
    int m_Counter = 0;                       // used charges
    ActorTag m_Protection = ActorTag::None;  // the tag that the running dash gives the hero
};

}  // namespace Ashvane
