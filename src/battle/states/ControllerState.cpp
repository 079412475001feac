/*
 * Passes on each frame whether there is input to the hero's animator; a derived OnUpdate has to
 * call this one to keep that flag current.
 */
#include "battle/states/ControllerState.h"

#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerController.h"
#include "engine/animation/Animator.h"

namespace Ashvane {

void ControllerState::OnUpdate() {
    m_Owner->Animator().Animator().SetBool(AnimationDefinition::Parameter::AnyInput, m_Machine->AnyInput());
}

LocalPlayerInput& ControllerState::Input() const { return m_Machine->Input(); }

}  // namespace Ashvane
