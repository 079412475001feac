/*
 * Supplies the look and sound of a needle plate, while TrapBase runs the cycle and deals the
 * damage. The plate reacts when the first area is entered or becomes empty, and the needles when
 * the strike falls.
 */
#include "core/systems/SystemController.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "levels/traps/DescribeTrapBase.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

// A plate with needles. Flying monsters don't trigger it.
class NeedlingTrap : public TrapBase {
public:
    Engine::Ref<Engine::Animator> TrapAnimator, DamageAnimator;

protected:
    bool IsActTypeCanTrigger(Tables::MonsterActType actType) const override {
        return actType == Tables::MonsterActType::Ground;
    }
    void OnTrapTriggered() override {
        TrapAnimator->Play(Engine::NameHash("StepOn"));
        SystemController::AudioSystem->Play2DSound("AU_Trap_Arm");
    }
    void OnTrapTriggerExit() override { TrapAnimator->Play(Engine::NameHash("Uplift")); }
    // Only shows the strike; HandleProcess calls OnTrapMakeDamage right after this.
    void OnDamageTriggered() override {
        DamageAnimator->Play(Engine::NameHash("Damage"));
        SystemController::AudioSystem->Play2DSound("AU_Trap_Strike");
    }
};

DESCRIBE(NeedlingTrap, (TrapBase), TrapAnimator, DamageAnimator);

CONTENT_KIND(Engine::Component, NeedlingTrap);

}  // namespace Ashvane
