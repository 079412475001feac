#pragma once

#include "abilities/AbilityHandler.h"
#include "actors/ActorTag.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "core/time/Timer.h"
#include "engine/base/Maths.h"

namespace Ashvane {

struct AttributeChangeInfo;

// How the hero dashes. His charges come back all at once, when he hasn't dashed for a while; the time in which he does
// isn't counted.
class DashDirector : public Engine::Tracked, public ITimerEndListener {
public:
    static constexpr std::string_view DashDistance = "DashDistance";  // the ability's variable for it

    explicit DashDirector(PlayerActor& actor) : m_Actor(actor) {}

    NiceDelegate<Engine::Vector3> OnDashBegin;  // in this direction
    NiceDelegate<> OnDashEnd;

    void Initialize(bool canTriggerByHold, int abilityID, int maxCount);
    void Clear();  // a dash that runs ends
    void Interrupt();

    // Along the player's input, or where the hero faces. False: he has no charge left, or can't do anything.
    bool Dash(Engine::Vector3 direction);

    bool IsDashing() const { return m_IsDashing; }
    bool CanTriggerByHold() const { return m_CanTriggerByHold; }  // the held button dashes again and again
    const AbilityHandler& Ability() const { return m_AbilityHandler; }
    static float CoolDown();  // seconds until the charges are back
    int MaxCount() const;     // charges, and the factor of the distance: attributes of the hero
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
    int m_Counter = 0;                       // charges that are used up
    ActorTag m_Protection = ActorTag::None;  // that this dash gives him
};

}  // namespace Ashvane
