/*
 * Hands the effect in the variable back to the effect system, then clears the variable so that
 * later tasks don't find the released effect, and succeeds at once.
 */
#include "battle/tasks/MonsterActionTask.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

// Ends an effect that `PlayParticleBySlotTrans` has begun.
class DestroyParticle : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<VFXInstance>> Particle;

private:
    void Execute() override;
};

DESCRIBE(DestroyParticle, (), Particle);

CONTENT_KIND(Engine::TreeNode, DestroyParticle);

void DestroyParticle::Execute() {
    SystemController::VFXSystem->Release(Particle.Get().Get());
    Particle.Set(nullptr);
    End(true);
}

}  // namespace Ashvane
