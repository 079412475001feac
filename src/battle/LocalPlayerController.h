#pragma once

#include <limits>

#include "battle/states/AbilityChargeState.h"
#include "battle/states/DashState.h"
#include "battle/states/LocomotionState.h"
#include "battle/states/PassiveStates.h"

namespace Ashvane {

struct DamageResult;

// Lets the hero do what his player wants, as far as he can right now. What happens to him comes first: birth, wounds
// and death take the player's hands away until they are over.
class LocalPlayerController : public StateMachine<PlayerActor, LocalPlayerController>, public Engine::Tracked {
public:
    LocalPlayerInput& Input() const;
    bool VerifyInput(InputType inputType, InputState inputState) const;
    bool AnyInput() const;

    // Begin what the player has asked for. False: he hasn't, or it can't be now; a press is used up by either.
    bool TryDash();
    bool TryAbility(bool canEnterSameAbility);  // any of the next three; the same skill may begin again
    bool TryNormalAttack(bool canEnterSameAbility);
    bool TrySpecialAttack(bool canEnterSameAbility);
    bool TryGodlike(bool canEnterSameAbility);
    bool TryDashAbility();  // out of a dash: either of the next two
    bool TryDashNormalAttack();
    bool TryDashSpecialAttack();
    bool BeginAbility(InputType inputType, InputState inputState, const SkillAbility& ability,
                      bool canEnterSameAbility);

    void Walk() { ChangeState(&m_LocomotionState); }
    bool FollowAbility();  // true: somebody else has made him perform a skill, which he does now

protected:
    StateType& GetDefaultState() override { return m_LocomotionState; }
    void Init() override;
    void CustomDestroy() override;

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

    BirthState m_BirthState;
    HurtState m_HurtState;
    LocomotionState m_LocomotionState;
    DashState m_DashState;
    AbilityState m_AbilityState;
    AbilityChargeState m_AbilityChargeState;
    RebornState m_RebornState;
    DeathState m_DeathState;

    int m_NormalAttackComboIndex = 0;                                      // of the next blow
    float m_NormalAttackComboTime = std::numeric_limits<float>::lowest();  // game time at which the last one is done
};

template <NiceDelegate<> Actor::* End> void PassiveState<End>::Leave() { m_Machine->Walk(); }

}  // namespace Ashvane
