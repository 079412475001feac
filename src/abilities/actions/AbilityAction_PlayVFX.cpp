/*
 * Requests an effect from the effect system and sets it up in a closure that receives the finished
 * instance. The place, rotation and scale are taken when the action is invoked, while the setup
 * may run later, so the closure holds references that it tests before use. An effect either
 * follows the chosen component or is put once at the recorded pose. Optionally it is also tied to
 * events of the owner that release it early.
 */
#include "abilities/AbilityDirector.h"
#include "abilities/DescribeAbilities.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/SkillDirector.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/Actor.h"
#include "core/systems/SystemController.h"
#include "core/time/DescribeTransformFollower.h"
#include "core/time/Timer.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Shows an effect at the owner or the target. The effect stays in place or follows.
class AbilityAction_PlayVFX : public AbilityAction {
public:
    AbilityTarget Target = AbilityTarget::Self;
    Engine::AddressOf<VFXInstance> VFX;
    bool TransformFollow = false;
    float TransformFollowTime = 0;  // 0 or less: as long as the effect lasts
    TransformFollower::Mode TransformFollowMode = TransformFollower::Mode::PositionAndRotation;
    Engine::Vector3 TransformOffset;  // offset of a following effect, in the world's axes
    Variable VFXScale = 1;
    bool EndWithSkill = false;  // for the warning before a strike: it disappears when the owner is interrupted or dies

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;

private:
    void Follow(VFXInstance& effect, Engine::Transform& parent, Engine::Vector3 scale) const;
    static void EndWith(Actor& owner, VFXInstance& effect);
};

DESCRIBE(AbilityAction_PlayVFX, (), Target, VFX, TransformFollow, TransformFollowTime, TransformFollowMode,
         TransformOffset, VFXScale, EndWithSkill);

CONTENT_KIND(AbilityAction, AbilityAction_PlayVFX);

void AbilityAction_PlayVFX::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    // The choice may yield nothing, or an object that is not a component and so has no transform
    // to show an effect at.
    const auto* const component = dynamic_cast<Engine::Component*>(Choose(Target, behaviour, target));
    if (component == nullptr) return;
    Engine::Transform* const parent = &component->GetTransform();
    // Everything that depends on the moment of the action is captured by value here. The parent
    // and the owner may be gone by the time the effect exists, so they are held as references that
    // can be tested instead of plain pointers.
    const auto place = [this, parent = Engine::Ref(parent), owner = Engine::Ref(behaviour.OwnerAs<Actor>()),
                        position = parent->Position(), rotation = parent->Rotation(),
                        scale = Engine::Vector3{1, 1, 1} *
                                VFXScale.FloatValue(behaviour.Variables())](VFXInstance& effect) {
        // This comes before the branch for following effects, which returns, so that both kinds of
        // effect end with the skill.
        if (EndWithSkill && owner) EndWith(*owner, effect);
        // When the parent no longer exists, a following effect falls through to the recorded pose
        // and stays there.
        if (TransformFollow && parent) return Follow(effect, *parent, scale);
        effect.GetTransform().SetPose(position, rotation);
        effect.GetTransform().SetLocalScale(scale);
    };
    VFXSystem& effects = *SystemController::VFXSystem;
    effects.CreateInstance(VFX, Engine::BindClosure(effects, place));
}

void AbilityAction_PlayVFX::Follow(VFXInstance& effect, Engine::Transform& parent, Engine::Vector3 scale) const {
    const Engine::Lease follower = TransformFollowerExtension::Follow(
        &effect.GetTransform(), &parent,
        {.LocalPosition = TransformOffset, .LocalScale = scale, .UpdateMode = TransformFollowMode});
    // The follower is then left running, with no timer to stop it.
    if (TransformFollowTime <= 0) return;
    // The follower may end before the delay is over, so the closure keeps a lease and tests it
    // before the stop.
    Timer::DelayAction(TransformFollowTime, [follower] {
        if (follower) follower->Stop();
    });
}

void AbilityAction_PlayVFX::EndWith(Actor& owner, VFXInstance& effect) {
    // The closure refers to the effect without owning it, so each listener below is bound to the
    // effect itself.
    const auto end = [&effect] { SystemController::VFXSystem->Release(&effect); };
    // The skill that ended is not compared with anything: the first end that the director reports
    // releases the effect.
    owner.SkillDirector().OnEnd += Engine::BindClosure(effect, [end](const SkillAbility&) { end(); });
    owner.AbilityDirector().OnDestroy += Engine::BindClosure(effect, end);
    owner.OnDeadAnimationBegin += Engine::BindClosure(effect, [end](Actor&, bool) { end(); });
}

}  // namespace Ashvane
