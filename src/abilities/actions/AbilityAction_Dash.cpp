/*
 * Reads distance and duration from the ability's variables and leaves the movement itself to
 * `DashAgent`. Only owners that are actors can dash.
 */
#include "abilities/AbilityTag.h"
#include "abilities/DashAgent.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/Actor.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Moves the owner in the direction in which the owner faces.
class AbilityAction_Dash : public AbilityAction {
public:
    // The defaults make 10 metres in 0.2 seconds, a mean of 50 metres per second.
    Variable DashDistance = 10;     // metres
    Variable DashDuration = 0.2f;   // seconds
    bool CanCrossCollider = false;  // for this and the next ones see `DashAgent::Way`
    bool StopWhenCastOtherActor = false;
    Engine::Curve DashSpeedLine = Engine::Curve::Constant(0, 1, 1);

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_Dash, (), DashDistance, DashDuration, CanCrossCollider, StopWhenCastOtherActor, DashSpeedLine);

CONTENT_KIND(AbilityAction, AbilityAction_Dash);

void AbilityAction_Dash::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked*) const {
    auto* const actor = behaviour.OwnerAs<Actor>();
    if (actor == nullptr) return;
    // The direction is taken once, at the start. `SkillDirector::Begin` turns the actor before it
    // begins the skill, so a dash within a skill follows the skill's direction. `IsDashing` is set
    // only for skills of the dash type, not for a lunge that is part of an attack.
    DashAgent::Begin(*actor, {.Direction = actor->Forward(),
                              .Distance = DashDistance.FloatValue(behaviour.Variables()),
                              .Duration = DashDuration.FloatValue(behaviour.Variables()),
                              .CrossCollider = CanCrossCollider,
                              .StopWhenCastOtherActor = StopWhenCastOtherActor,
                              .IsDashing = behaviour.Tag().SkillType() == Tables::SkillType::Dash,
                              .SpeedLine = DashSpeedLine});
}

}  // namespace Ashvane
