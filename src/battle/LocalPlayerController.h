#pragma once

#include <limits>

#include "battle/states/AbilityChargeState.h"
#include "battle/states/DashState.h"
#include "battle/states/LocomotionState.h"
#include "battle/states/PassiveStates.h"
#include "engine/base/ListenerGroup.h"

namespace Ashvane {

struct DamageResult;

// Turns the player's input into actions of the hero, as far as the hero's state allows them. Birth, hurt, relive and
// death come first: the player has no control until they are over.
class LocalPlayerController : public StateMachine<PlayerActor, LocalPlayerController>, public Engine::Tracked {
public:
    LocalPlayerInput& Input() const;
    bool VerifyInput(InputType inputType, InputState inputState) const;
    bool AnyInput() const;

    // These begin an action that the player has asked for. False: there is no such input, or the action isn't possible
    // now. A press is used up in both cases.
    bool TryDash();
    bool TryAbility(bool canEnterSameAbility);  // tries the next three; true: the running skill may begin again
    bool TryNormalAttack(bool canEnterSameAbility);
    bool TrySpecialAttack(bool canEnterSameAbility);
    bool TryGodlike(bool canEnterSameAbility);
    bool TryDashAbility();  // during a dash: tries the next two
    bool TryDashNormalAttack();
    bool TryDashSpecialAttack();
    bool BeginAbility(InputType inputType, InputState inputState, const SkillAbility& ability,
                      bool canEnterSameAbility);

    void Walk() { ChangeState(&m_LocomotionState); }
    bool FollowAbility();  // true: the hero performs a skill that other code has begun

protected:
    StateType& GetDefaultState() override { return m_LocomotionState; }
    void Init() override;
    void CustomDestroy() override { m_Listeners.End(); }

private:
    void Update();
    void OnBorn() { ChangeState(&m_BirthState); }
    void OnHurt(const DamageResult&) { ChangeState(&m_HurtState); }
    void OnReborn() { ChangeState(&m_RebornState); }
    void OnDeadBegin(Actor&, bool) { ChangeState(&m_DeathState); }

    static float MaxComboInterval();  // seconds
    bool IsComboOpen() const;
    bool ContinueCombo(bool canEnterSameAbility);
    void EnterAbility(bool smooth);
    void TellFirstUse(const SkillAbility& ability) const;

    Engine::ListenerGroup m_Listeners;

    BirthState m_BirthState;
    HurtState m_HurtState;
    LocomotionState m_LocomotionState;
    DashState m_DashState;
    AbilityState m_AbilityState;
    AbilityChargeState m_AbilityChargeState;
    RebornState m_RebornState;
    DeathState m_DeathState;

    int m_NormalAttackComboIndex = 0;                                      // index of the next normal attack
    float m_NormalAttackComboTime = std::numeric_limits<float>::lowest();  // game time at which the last attack ends
};

template <NiceDelegate<> Actor::* End> void PassiveState<End>::Leave() { m_Machine->Walk(); }

}  // namespace Ashvane
